/*
 * Runs a small behaviour tree frame by frame and reads from a diary which tasks have begun. The
 * root tries the chase first, a sequence of seeing and running, and falls back to walking. While
 * it walks, it asks the chase again in each frame. The tests steer the tasks by changing the
 * statuses they return between frames.
 */
#include "engine/behaviour/BehaviourTree.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

// Notes when it begins, and does what it is told.
class Deed : public BehaviourTask {
 public:
  // The status and the diary are held by reference, so a change in the test reaches the task at
  // its next tick.
  Deed(std::string name, BehaviourStatus& status, std::string& diary)
      : _name(std::move(name)), _status(status), _diary(diary) {}

 private:
  void OnBegin() override { _diary += _name; }
  BehaviourStatus OnTick() override { return _status; }

  std::string _name;
  BehaviourStatus& _status;
  std::string& _diary;
};

class BehaviourTreeTest : public AppTest {
 protected:
  BehaviourTreeTest() {
    Tree = SceneObject::Create("Ghost")->Add<BehaviourTree>();
    auto& mind = Tree->Build();
    auto& chase = mind.Add<BehaviourSequence>();
    chase.Add<Deed>("see ", Sees, Diary);
    chase.Add<Deed>("run ", Runs, Diary);
    mind.Add<Deed>("walk ", Walks, Diary);
  }

  std::string DiaryOf(int frames) {
    Diary.clear();
    Frames(frames);
    return Diary;
  }

  Ref<BehaviourTree> Tree;
  BehaviourStatus Sees = BehaviourStatus::Failure, Runs = BehaviourStatus::Running,
                  Walks = BehaviourStatus::Running;
  std::string Diary;
};

TEST_F(BehaviourTreeTest, WhatMattersMoreBreaksOffWhatMattersLess) {
  // Seeing fails in each frame and is tried anew, while the walk goes on and so is noted once.
  EXPECT_EQ(DiaryOf(3), "see walk see see ");
  Sees = BehaviourStatus::Success;
  EXPECT_EQ(DiaryOf(3), "see run ");  // it looks no more while it runs
  Runs = BehaviourStatus::Success;
  // The run ends here without a new beginning, so nothing is noted.
  EXPECT_EQ(DiaryOf(1), "");
  Sees = BehaviourStatus::Failure;
  EXPECT_EQ(DiaryOf(2), "see walk see ");  // the walk begins anew
}

TEST_F(BehaviourTreeTest, SwitchedOffItStopsAndSwitchedOnItStartsAtTheRoot) {
  Sees = BehaviourStatus::Success;
  // Leaves the run in progress, so that switching off has something to break off.
  DiaryOf(1);
  Tree->SetEnabled(false);
  EXPECT_EQ(DiaryOf(2), "");
  Tree->SetEnabled(true);
  // Seeing is noted again, which shows that the sequence did not go on at the run.
  EXPECT_EQ(DiaryOf(1), "see run ");
}

}  // namespace
}  // namespace Zorvan
