/*
 * Drives the player with stick and keys and measures position, heading and the speed value meant
 * for the network. There are two ways of moving, with and without the navigation mesh, and
 * SetEnableNavmesh chooses between them; the fixture starts without. Tests that need the mesh add
 * it to the ground themselves, and whether a block is built before or after that decides if the
 * mesh knows it.
 */
#include "app/avatar/motion/SpringBoneColliderSwitch.h"
#include "app/core/input/InputManager.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavMeshSurface.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/Thing.h"
#include "tests/app/avatar/motion/PlayerTest.h"

namespace Zorvan {
namespace {

class MovementTest : public PlayerTest {
 protected:
  // The value stays until it is set again, so the character keeps moving over the following
  // frames.
  void Stick(Vector2 value) { MainSystem::Instance()->InputManager->Actions().LeftStick = value; }
  // Folded into -180 to 180, so a turn of 270 degrees reads as -90.
  float Heading() { return Math::DeltaAngle(0, Player->Owner()->EulerAngles().Y); }
};

TEST_F(MovementTest, TheSticksLengthChoosesStandingWalkingOrRunning) {
  Movement().SetSceneMoveSpeed(4000, 1200);
  // Speeds are in millimetres per second, and 60 frames make one second, so 1200 gives 1.2 metres.
  // The limits are 0.01, which already walks, and 0.8, which does not yet run. The network value
  // tells the gait rather than the ratio of speeds: walking sends 333, although 1200 of 4000 would
  // be 300.
  const struct {
    float Stick;
    bool AllowRun;
    float Metres;
    int NetworkSpeed;
  } cases[] = {{0.009f, true, 0, 0},
               {0.01f, true, 1.2f, 333},
               {0.8f, true, 1.2f, 333},
               {1, false, 1.2f, 333},
               {0.81f, true, 4, 1000}};
  for (const auto& one : cases) {
    Movement().SetAllowRun(one.AllowRun);
    Stick({0, one.Stick});
    Frames(2);
    const float from = Place().Z;
    Frames(60);
    EXPECT_NEAR(Place().Z - from, one.Metres, 0.01f) << one.Stick;
    EXPECT_EQ(Movement().GetSpeedNetworkParam(), one.NetworkSpeed);
  }
}

TEST_F(MovementTest, KeysWalkAsSeenFromTheCameraAlsoWhileItTurns) {
  for (const Key key : {Key::D, Key::Right}) Hold(key, 1);
  EXPECT_NEAR(Place().X, 3, 0.12f);
  EXPECT_NEAR(Heading(), 90, 0.1f);

  Input::Current().FeedKey(Key::W, true);
  ZorvanInputAction& actions = MainSystem::Instance()->InputManager->Actions();
  // Turns the camera while W stays down; the walker has to turn with it.
  actions.RightStick = {-4, 0};
  Frames(30);
  EXPECT_LT(Heading(), -20);
  actions.RightStick = {};
  Frames(20);
  EXPECT_NEAR(Heading(), Math::DeltaAngle(0, Eye().EulerAngles().Y), 0.1f);
}

TEST_F(MovementTest, TheStandingFootKeepsItsPlaceAtEverySpeed) {
  Movement().SetAllowRun(true);
  for (const auto [stick, speed] : {std::pair{0.5f, 1200}, {0.6f, 2000}, {1, 4000}}) {
    // Starts far back: 3.5 seconds at 4 metres per second take 14 metres, which still fit on the
    // floor.
    Movement().SetPosAndRot({0, 0, -15}, {});
    Movement().SetSceneMoveSpeed(speed, speed);
    Stick({0, stick});
    Step(1.5);
    std::vector<float> slips;
    for (int i = 0; i < 120; ++i) {
      const Vector3 before = PlaceOf(HumanBone::LeftFoot);
      Frames(1);
      slips.push_back(std::abs(PlaceOf(HumanBone::LeftFoot).Z - before.Z) * 60);
    }
    // Even a running foot is down for a twelfth of the time.
    std::ranges::sort(slips);
    // Of 120 sorted samples this is number 10, counted from 0. At speed 1200 it has to be below
    // 0.12 metres per second.
    EXPECT_LT(slips[slips.size() / 12], speed / 1000.0f * 0.1f) << speed;
  }
}

TEST_F(MovementTest, BothRunnersClimbAKerbStopAtAWallAndStayInTheWorld) {
  // The kerb reaches from z = 1 to 5 and the wall on it begins at z = 4, so a stop near 3.7 is
  // just in front of the wall.
  Block({0, 0.075f, 3}, {4, 0.15f, 4});
  Block({0, 1.5f, 4.5f}, {4, 3, 1});
  Ground->Add<NavMeshSurface>();
  for (const bool byMesh : {false, true}) {
    Movement().SetEnableNavmesh(byMesh);
    Movement().SetPosAndRot({}, {});
    Hold(Key::W, 4);
    EXPECT_NEAR(Place().Y, 0.15f, 0.04f) << byMesh;
    EXPECT_NEAR(Place().Z, 3.7f, 0.2f) << byMesh;

    Movement().SetPosAndRot({0, 0, -19}, {});
    // Walking for 1.5 seconds would lead from -19 to about -21, past the edge at -20. The three
    // seconds after it would let a fall show in the height.
    Hold(Key::S, 1.5);
    Step(3);
    EXPECT_NEAR(Place().Y, 0, 0.04f) << byMesh;
    EXPECT_GT(Place().Z, -20);
  }
}

TEST_F(MovementTest, ABoardThatTheMeshDoesNotKnowStopsTheWalkerWhoSlidesAlongIt) {
  Ground->Add<NavMeshSurface>();
  Movement().SetEnableNavmesh(true);
  Frames(1);
  // Built after the mesh, unlike the kerb and the wall above. Its front is at z = 2.9.
  Block({0, 1, 3}, {4, 2, 0.2f});
  Hold(Key::W, 4);
  EXPECT_NEAR(Place().Z, 2.65f, 0.1f);
  Input::Current().FeedKey(Key::D, true);
  Hold(Key::W, 4);
  EXPECT_GT(Place().Z, 3.5f);
}

TEST_F(MovementTest, OnlyAPlacedCharacterKeepsItsNewHeading) {
  Movement().SetPosAndRot({1, 0, 0}, Quaternion::FromEuler({0, 40, 0}));
  // The position is taken over but the -90 degrees are not: the heading stays at the 40 set
  // before.
  Movement().Warp({2, 0, 0}, Quaternion::FromEuler({0, -90, 0}));
  Step(0.5);
  EXPECT_NEAR(Place().X, 2, 0.01f);
  EXPECT_NEAR(Heading(), 40, 0.1f);
  Movement().FaceCamera();
  Step(0.5);
  // 180 and -180 are the same direction, hence the absolute value.
  EXPECT_NEAR(std::abs(Heading()), 180, 0.1f);
}

TEST_F(MovementTest, OnlyAKeyThatIsStillHeldTurnsWhoMayMoveAgain) {
  Movement().SetPosAndRot({}, Quaternion::FromEuler({0, 90, 0}));
  for (const bool isHeld : {false, true}) {
    Movement().SetEnabled(false);
    Input::Current().FeedKey(Key::W, true);
    Frames(2);
    // The first round lets the key go while movement is off, so the heading of 90 must remain. The
    // second keeps it down and turns to 0.
    Input::Current().FeedKey(Key::W, isHeld);
    Frames(2);
    Movement().SetEnabled(true);
    Step(0.5);
    EXPECT_NEAR(Heading(), isHeld ? 0 : 90, 0.1f);
  }
}

TEST_F(MovementTest, TheCapsuleFollowsAShiftedModelWhileMovementIsOff) {
  Movement().SetEnabled(false);
  Body().Owner()->SetLocalPosition({0, 0, -0.4f});
  Hold(Key::W, 0.2);
  EXPECT_EQ(Place().Z, 0);
  // The capsule moves to where the model is, while the character itself stays at 0.
  EXPECT_EQ(Player->Capsule()->Center.Z, -0.4f);
}

TEST_F(MovementTest, SwitchedSpringCollidersAreAllOnOnlyWhileWalking) {
  const auto* group = Thing::FromFile(
                          "SpringBoneColliderGroup colliders=0,0,0,1;0,0,0,2;0,0,0,3\n"
                          "SpringBoneColliderSwitch takeRange=1",
                          "Balls.thing")
                          ->Instantiate(Body().Owner())
                          ->Get<SpringBoneColliderGroup>();
  // The colliders were added after the controller got its avatar, so it is given the avatar once
  // more.
  Movement().SetCharacterAvatar(Player->CharacterAvatar);
  Frames(1);
  EXPECT_EQ(group->Colliders.size(), 1u);
  Stick({1, 0});
  Frames(2);
  EXPECT_EQ(group->Colliders.size(), 3u);
}

}  // namespace
}  // namespace Zorvan
