/*
 * Checks the rules that scene objects keep: how poses pass down from parents, which rotations are
 * taken, in what order a frame runs its callbacks, and what happens to things added to a destroyed
 * object. The frame test lets each callback append a word to one string, so the string itself is
 * the order.
 */
#include "engine/core/Wait.h"
#include "tests/support/AppTest.h"
#include "tests/support/Near.h"

namespace Zorvan {
namespace {

using SceneObjectTest = AppTest;

TEST_F(SceneObjectTest, TheWorldPlaceFollowsEveryChangeAbove) {
  SceneObject* top = SceneObject::Create("top");
  SceneObject* middle = SceneObject::Create("middle", top);
  SceneObject* leaf = SceneObject::Create("leaf", middle);
  leaf->SetLocalPosition({0, 0, 1});
  const std::uint32_t version = leaf->PoseVersion();
  // The top already has this position, so nothing below it may get a new version. Whoever caches
  // by version relies on that.
  top->SetLocalPosition({});
  EXPECT_EQ(leaf->PoseVersion(), version);

  // A quarter turn about Y takes forward from {0, 0, 1} to {1, 0, 0}; the scale of 2 then puts the
  // leaf at {2, 0, 0}.
  top->SetLocalEulerAngles({0, 90, 0});
  EXPECT_TRUE(IsNear(middle->Forward(), {1, 0, 0}));
  top->SetLocalScale({2, 2, 2});
  EXPECT_TRUE(IsNear(leaf->Position(), {2, 0, 0}));
  EXPECT_NE(leaf->PoseVersion(), version);

  // Without a second argument the world place is kept, so the middle takes over the turn and scale
  // of the top as its own. With false its local values stay and the top's come on again: 180
  // degrees and a scale of 4 bring the leaf to {0, 0, -4}.
  middle->SetParent(nullptr);
  EXPECT_TRUE(IsNear(leaf->Position(), {2, 0, 0}));
  middle->SetParent(top, false);
  EXPECT_TRUE(IsNear(leaf->Position(), {0, 0, -4}));
}

TEST_F(SceneObjectTest, ARotationIsMadeWholeAndNoneIsIgnored) {
  SceneObject* object = SceneObject::Create("object");
  // The length is 5, so this becomes {0, 0.6, 0, -0.8}. The zero and the NAN after it have no
  // direction to keep and must leave that value alone.
  object->SetRotation({0, 3, 0, -4});
  object->SetRotation({0, 0, 0, 0});
  object->SetLocalRotation({NAN, 0, 0, 1});
  EXPECT_EQ(object->Rotation(), (Quaternion{0, 0.6f, 0, -0.8f}));
}

TEST_F(SceneObjectTest, AFrameGoesFromUpdatesOverAnimatorsToCameras) {
  struct Noting : Component {
    explicit Noting(std::string* notes) : Notes(notes) {}
    void OnEachFrame() override { *Notes += "update "; }
    void OnEndOfUpdate() override { *Notes += "end "; }
    void OnLateFrame() override { *Notes += "late "; }
    void OnParentChanged() override { *Notes += Owner()->Parent()->Name(); }
    std::string* Notes;
  };
  std::string notes;
  SceneObject* object = SceneObject::Create("object");
  object->Add<Noting>(&notes);
  // Cameras are registered before the animator on purpose: the phase decides the order, not the
  // registration.
  GetApp().OnPhase(FramePhase::Cameras, [&] { notes += "cameras "; });
  GetApp().OnPhase(FramePhase::Animator, [&] { notes += "animator "; });
  EndOfUpdate().OnEnd([&] { notes += "wait "; });
  Step();
  // No step follows, so the word must be added during SetParent itself.
  object->SetParent(SceneObject::Create("parent"));
  EXPECT_EQ(notes, "update end wait animator late cameras parent");
}

TEST_F(SceneObjectTest, WhatIsAddedToADestroyedObjectGoesWithIt) {
  struct Counting : Component {
    explicit Counting(int* frames) : Frames(frames) {}
    void OnEachFrame() override { ++*Frames; }
    int* Frames;
  };
  int frames = 0;
  SceneObject* object = SceneObject::Create("object");
  // As a flow that still runs in it does.
  const KeepAlive keep(*object);
  Destroy(object);
  object->Add<Counting>(&frames);
  SceneObject::Create("late", object)->Add<Counting>(&frames);
  object->SetSiblingIndex(0);
  Step();
  // Read after the step, so the test leaves open whether the added parts still run in that one;
  // from here on the count must stand still.
  const int before = frames;
  SceneObject* later = SceneObject::Create("later", object);
  const Component* component = later->Add<Counting>(&frames);
  Step(2);
  EXPECT_EQ(frames, before);
  component->Life()->Release();
  later->Life()->Release();
}

}  // namespace
}  // namespace Zorvan
