/*
 * Turns controller texts and short keyframe clips into states, transitions, blends and events, and
 * checks the result on the nodes of a small model of hips and spine. Tests load a controller or
 * play one clip by itself, change parameters, let frames pass and read the nodes back. A state
 * asked for with Play is entered when the next frame runs, so frames must pass before a test
 * looks. Frames count as sixtieths of a second: 15 of them are 0.25 s.
 */
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/HumanIk.h"
#include "engine/assets/TemplateNode.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

using Clip = std::shared_ptr<const AnimationClip>;

AnimationTrack Slide(std::string path, float fromX, float toX, float seconds = 1) {
  return {.Path = path,
          .Kind = TrackKind::Position,
          .Times = {0, seconds},
          .Values = {fromX, 0, 0, toX, 0, 0}};
}

AnimationTrack Turned(std::string path, Quaternion q) {
  return {.Path = path, .Times = {0}, .Values = {q.X, q.Y, q.Z, q.W}};
}

Clip ClipOf(std::vector<AnimationTrack> tracks, std::vector<AnimationEvent> events = {}) {
  return std::make_shared<AnimationClip>("clip", std::move(tracks), std::move(events));
}

struct EventLog : Component, IAnimationEventReceiver {
  std::string Heard;
  void OnAnimationEvent(const AnimationEvent& event) override { Heard += event.Name; }
};

class AnimatorTest : public AppTest {
 protected:
  SceneObject* Node(const std::string& name, SceneObject* parent, Vector3 at = {}) {
    SceneObject* node = SceneObject::Create(name, parent);
    node->SetLocalPosition(at);
    return node;
  }
  void Load(std::string_view text) {
    Player->SetController(
        AnimatorController::Parse(text, [&](const std::string& key) { return Clips.at(key); }));
  }
  void Hold(std::vector<AnimationTrack> tracks) {
    Load("bool Mirror\nclip Pose\nlayer Base\n  state Pose clip=Pose mirror=Mirror");
    Player->OverrideClip("Pose", ClipOf(std::move(tracks)));
  }
  bool IsIn(AnimatorName state, int layer = 0) { return Player->CurrentState(layer).Name == state; }
  float HipsX() { return Hips->LocalPosition().X; }

  SceneObject* Model = SceneObject::Create("model");
  SceneObject* Hips = Node("hips", Model);
  SceneObject* Spine = Node("spine", Hips);
  Animator* Player = Model->Add<Animator>();
  // slide has events at both of its ends, and far stands still at 10 and 4, so a node's position
  // shows what share far has in the pose.
  std::map<std::string, Clip> Clips{
      {"still", ClipOf({Slide("hips", 0, 0)})},
      {"slide",
       ClipOf({Slide("hips", 0, 1)}, {{.Time = 0, .Name = "a"}, {.Time = 1, .Name = "z"}})},
      {"far", ClipOf({Slide("hips", 10, 10, 0.5f), Slide("hips/spine", 4, 4, 0.5f)})}};
};

constexpr const char* Phases = R"(
float Rate default=1
trigger End
clip Still key=@still
clip Slide key=@slide
clip Far key=@far
layer Base
  state Idle clip=Still loop=true
  state In clip=Slide speed=Rate
    to Loop exit=1
  state Loop clip=Slide loop=true
    to Out when=End
  state Out clip=Far
    to Idle exit=1 fade=0.5
layer Upper mask=spine
  state Free
  state Loop clip=Far loop=true
    to Free when=End
)";

TEST_F(AnimatorTest, AMotionGoesInLoopsUntilItsTriggerAndFadesOut) {
  Load(Phases);
  std::vector<AnimatorName> entered;
  Player->StateEntered().Subscribe(
      [&](const AnimatorStateInfo& state) { entered.push_back(state.Name); });
  Player->SetFloat("Rate", 2);
  Player->Play("In");
  EXPECT_TRUE(IsIn("Idle"));
  Frames(15);
  EXPECT_TRUE(IsIn("In"));
  EXPECT_NEAR(HipsX(), 0.5f, 0.01f);

  EXPECT_SOON(*this, IsIn("Loop"));
  Player->SetTrigger("End");
  // One frame takes the trigger, 30 play Far's half second and 15 are half of the fade, so the
  // hips are midway between 10 and 0. The state being left counts as the current one until the
  // fade ends.
  Frames(1 + 30 + 15);
  EXPECT_FALSE(Player->GetBool("End"));
  EXPECT_TRUE(IsIn("Out") && Player->IsInTransition());
  EXPECT_NEAR(HipsX(), 5, 0.6f);
  Step(0.3);
  EXPECT_TRUE(IsIn("Idle"));
  // What the idle clip does not key is back at rest.
  EXPECT_EQ(Spine->LocalPosition(), Vector3());
  EXPECT_EQ(entered, (std::vector<AnimatorName>{"In", "Loop", "Out", "Idle"}));
}

TEST_F(AnimatorTest, ATriggerWaitsForItsTransitionAndAllLayersSeeIt) {
  Load(Phases);
  Player->SetTrigger("End");
  Step(1);
  Player->Play("Loop", 0);
  Player->Play("Loop", 1);
  // One frame enters both Loops and the next leaves them. Were the trigger cleared by the first
  // layer that takes it, Upper would stay in Loop.
  Frames(2);
  EXPECT_TRUE(IsIn("Out", 0));
  EXPECT_TRUE(IsIn("Free", 1));
}

TEST_F(AnimatorTest, PlayLetsARunningStateGoOnUnlessATimeIsGiven) {
  Load(Phases);
  Player->Play("In");
  Frames(30);
  Player->Play("In");
  Player->OverrideClip("Slide", ClipOf({Slide("hips", 100, 101)}));
  Player->SetController(Player->Controller());
  // The hips show 0.6 s, 30 frames and these 6, so neither the second Play nor the new clip nor
  // setting the same controller again restarted the state.
  Frames(6);
  EXPECT_NEAR(HipsX(), 100.6f, 0.01f);

  // Null brings the controller's own clip back, and the time 0 starts the state anew: 6 frames
  // give 0.1.
  Player->OverrideClip("Slide", nullptr);
  Player->Play("In", 0, 0);
  Frames(6);
  EXPECT_NEAR(HipsX(), 0.1f, 0.01f);
}

TEST_F(AnimatorTest, AMaskedLayerMovesItsOwnNodesByItsWeight) {
  Load(Phases);
  Player->Play("Loop", 1);
  Player->SetLayerWeight(1, 0.25f);
  Frames(1);
  EXPECT_EQ(HipsX(), 0);
  EXPECT_FLOAT_EQ(Spine->LocalPosition().X, 1);
}

TEST_F(AnimatorTest, ABlendMixesItsNeighboursAndTheirRates) {
  Load(R"(
float Speed
clip Still key=@still
clip Slide key=@slide
clip Far key=@far
layer Base
  state Move blend=Speed loop=true
    play Still at=0
    play Slide at=1
    play Far at=3
)");
  Player->SetFloat("Speed", 2);
  Frames(20);
  // Speed 2 lies midway between Slide at 1 and Far at 3. Their rates, 1 and 2 rounds a second, mix
  // to 1.5, so 20 frames make half a round; mixing the lengths would give 0.44.
  EXPECT_NEAR(Player->CurrentState().NormalizedTime, 0.5f, 0.01f);
  EXPECT_NEAR(HipsX(), (0.5f + 10) / 2, 0.01f);
  Player->SetFloat("Speed", 99);
  Frames(1);
  EXPECT_FLOAT_EQ(HipsX(), 10);
}

TEST_F(AnimatorTest, AfterAJumpTheStateIsThereAtOnceAndTheBodyFollows) {
  Load(
      "clip Still key=@still\nclip Far key=@far\nlayer Base ease=0.2\n"
      "  state Idle clip=Still\n  state Far clip=Far");
  Frames(1);
  Player->Play("Far");
  // Half of the 0.2 s ease has passed, so the nodes are halfway to 10 and 4.
  Frames(6);
  EXPECT_TRUE(IsIn("Far"));
  EXPECT_NEAR(HipsX(), 5, 0.1f);
  EXPECT_NEAR(Spine->LocalPosition().X, 2, 0.1f);
}

TEST_F(AnimatorTest, EventsComeOnceARoundAlsoAtTheVeryEdges) {
  EventLog* log = Model->Add<EventLog>();
  Load(Phases);
  Player->Play("In");
  // One round of In and two and a half of Loop: az, az, az, a. The last event of a round and the
  // first of the next share an instant, and neither may be lost.
  Step(3.5);
  EXPECT_EQ(log->Heard, "azazaza");
}

TEST_F(AnimatorTest, AMirroredClipMovesTheOtherSideWhateverTheRestPose) {
  SceneObject* left = Node("arm_L", Spine, {-1, 0, 0});
  SceneObject* right = Node("arm_R", Spine, {1, 0, 0});
  // Each bone points along its own y, as modelling tools have it.
  left->SetLocalEulerAngles({0, 0, 90});
  // The half turn about its own y leaves the hand in place but gives the arm other local axes than
  // its twin, so mirroring cannot just copy local rotations.
  right->SetLocalRotation(Quaternion::FromEuler({0, 0, -90}) * Quaternion::FromEuler({0, 180, 0}));
  SceneObject* leftHand = Node("hand_L", left, {0, 1, 0});
  SceneObject* rightHand = Node("hand_R", right, {0, 1, 0});
  Hold({Slide("hips", 2, 2), Turned("hips/spine/arm_L", Quaternion::FromEuler({20, 50, 30}))});
  Frames(1);
  const Vector3 raised = leftHand->Position();

  Player->SetBool("Mirror", true);
  Frames(1);
  EXPECT_LT(Vector3::Distance(rightHand->Position(), raised.WithX(-raised.X)), 1e-4f);
  // The mirrored clip keys only the right arm, so the left is at rest: -2 for the hips, -1 for the
  // arm and -1 for the hand.
  EXPECT_LT(Vector3::Distance(leftHand->Position(), {-4, 0, 0}), 1e-4f);
}

TEST_F(AnimatorTest, ShapesFollowTheirPathThroughRenamingAndNewParts) {
  const auto mesh =
      Mesh::Create({.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}},
                    .Indices = {0, 1, 2},
                    .BlendShapes = {{.Name = "Joy", .PositionOffsets = {{}, {}, {}}}}});
  SceneObject* head = Node("head_GP", Model);
  const auto addMouth = [&] {
    auto* mouth = Node("mouth", head)->Add<SkinnedMeshRenderer>();
    mouth->SetMesh(mesh);
    return mouth;
  };
  const SkinnedMeshRenderer* first = addMouth();
  Hold({{"head_GP/mouth", TrackKind::BlendShape, "Joy", {0, 1}, {0, 60}}});
  Frames(10);
  head->SetName("head_GP_");
  Frames(10);
  // The weight grows by one a frame. Under another name the path finds nothing, so the weight
  // stays while the clip runs on.
  EXPECT_NEAR(first->GetBlendShapeWeight(0), 10, 0.1f);

  head->SetName("head_GP");
  const SkinnedMeshRenderer* second = addMouth();
  Frames(10);
  EXPECT_NEAR(first->GetBlendShapeWeight(0), 30, 0.1f);
  EXPECT_NEAR(second->GetBlendShapeWeight(0), 30, 0.1f);
}

TEST_F(AnimatorTest, AnUnseenModelIsPosedSeldomButItsStatesGoOn) {
  SceneObject* eye = Node("eye", nullptr, {0, 0, 5});
  eye->Tag = Camera::MainTag;
  eye->Add<Camera>();
  Model->Add<MeshRenderer>()->SetMesh(Mesh::Cube());
  Load(Phases);
  const auto posesInASecond = [&] {
    Player->Play("In", 0, 0);
    std::set<float> poses;
    // In lasts 60 frames, so 59 stay clear of Loop; each new pose gives the hips another position,
    // which makes the set a count of poses.
    for (int i = 0; i < 59; ++i) {
      Frames(1);
      poses.insert(HipsX());
    }
    return poses.size();
  };
  EXPECT_LT(posesInASecond(), 8u);
  Frames(3);
  EXPECT_TRUE(IsIn("Loop"));

  eye->SetLocalPosition({0, 0, -5});
  Frames(1);
  EXPECT_EQ(posesInASecond(), 59u);
}

TEST_F(AnimatorTest, ALimbReachesItsGoalByItsWeightAndKeepsItsLengths) {
  SceneObject* thigh = Node("upper_leg_L", Hips, {0, 1, 0});
  SceneObject* knee = Node("lower_leg_L", thigh, {0, -0.5f, 0});
  SceneObject* foot = Node("foot_L", knee, {0, -0.5f, 0});
  Hold({Turned("upper_leg_L", {}), Turned("lower_leg_L", {}), Turned("foot_L", {})});
  Vector3 goal;
  float weight = 0;
  Player->IkPass().Subscribe([&](HumanIk* ik) { ik->Goal(IkLimb::LeftFoot).Reach(goal, weight); });

  // The leg hangs from (0, 1, 0) and is 1 long, so a goal 5 away is only approached, to (1, 1, 0).
  // Half a weight takes the foot half the way from the origin, to 0.3 of 0.6.
  const struct {
    Vector3 Goal;
    float Weight;
    Vector3 Foot;
  } cases[] = {{{0.1f, 0.3f, 0.2f}, 1, {0.1f, 0.3f, 0.2f}},
               {{5, 1, 0}, 1, {1, 1, 0}},
               {{5, 1, 0}, 0, {0, 0, 0}},
               {{0, 0.6f, 0}, 0.5f, {0, 0.3f, 0}}};
  for (const auto& one : cases) {
    goal = one.Goal;
    weight = one.Weight;
    Frames(1);
    EXPECT_LT(Vector3::Distance(foot->Position(), one.Foot), 1e-3f) << one.Goal.Y;
    EXPECT_LT(Quaternion::Angle(foot->Rotation(), {}), 0.1f);
  }
  // Hip and foot are 0.7 apart, so the knee lies sqrt(0.25 - 0.35 * 0.35) = 0.36 off their line,
  // and it has to bend forwards.
  EXPECT_GT(knee->Position().Z, 0.3f);
}

TEST_F(AnimatorTest, OneClipPlaysToItsEndOrRoundAndRound) {
  EventLog* log = Model->Add<EventLog>();
  ClipPlayer* player = Model->Add<ClipPlayer>();
  player->Speed = 2;
  player->Play(Clips["slide"]);
  Step(1);
  EXPECT_FALSE(player->IsPlaying());
  EXPECT_EQ(HipsX(), 1);
  EXPECT_EQ(log->Heard, "az");

  player->Loops = true;
  player->SetTime(0);
  player->Play();
  Frames(45);
  EXPECT_NEAR(HipsX(), 0.5f, 0.01f);
  EXPECT_EQ(log->Heard, "azaza");
}

TEST_F(AnimatorTest, DamagedControllersAndClipsAreRefused) {
  for (const char* text :
       {"layer Base", "wobble X", "float A\nfloat A", "float A default=nan",
        "layer Base\n  state A clip=Missing", "layer Base\n  state A\n    to B exit=1",
        "layer Base\n  state A\n    to A", "layer Base\n  state A colour=red",
        "layer Base\n  state A\n    to A when=Missing>1",
        "clip C\nlayer Base\n  state A\n    play C at=1\n    play C at=1"}) {
    EXPECT_THROW(Load(text), TemplateError) << text;
  }
  // In turn: a track as it is by default, times that run backwards, a value that is not a number,
  // and four values for two keys.
  for (const AnimationTrack& track :
       {AnimationTrack{}, Slide("hips", 0, 1, -1), Slide("hips", 0, NAN),
        AnimationTrack{.Times = {0, 1}, .Values = {0, 0, 0, 1}}}) {
    EXPECT_THROW(ClipOf({track}), std::invalid_argument);
  }
}

TEST_F(AnimatorTest, NeitherAnAbsurdSpeedNorAChainOfNamesakesHoldsUpTheFrame) {
  const EventLog* log = Model->Add<EventLog>();
  SceneObject* last = Model;
  std::string path;
  for (int i = 0; i < 80; ++i) last = Node("a", last);
  for (int i = 0; i < 40; ++i) path += "a/";
  const SceneObject* tip = Node("tip", last);
  ClipPlayer* player = Model->Add<ClipPlayer>();
  player->Loops = true;
  // One frame spans over 1e28 rounds, so events cannot be raised for each.
  player->Speed = 1e30f;
  // A path need not name every level: these forty a's lead to a tip below eighty. Trying each way
  // to pick 40 levels of 80 would take some 1e23 steps, most plainly for the track that ends
  // nowhere.
  player->Play(ClipOf({Slide(path + "missing", 1, 1), Slide(path + "tip", 2, 2)}, {{.Name = "e"}}));
  Frames(1);
  EXPECT_EQ(tip->LocalPosition().X, 2);
  EXPECT_LE(log->Heard.size(), 2u);
}

}  // namespace
}  // namespace Zorvan
