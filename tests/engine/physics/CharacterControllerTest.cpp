/*
 * Moves a character over floors, walls, steps and slopes and compares where it ends with
 * worked-out places. Walk() drives it: for each frame it advances the clock, runs the app and then
 * calls SimpleMove(). Every test runs once with boxes and once with meshes.
 */
#include "engine/math/Random.h"
#include "engine/physics/CharacterController.h"
#include "tests/engine/physics/BlocksTest.h"

namespace Zorvan {
namespace {

class CharacterControllerTest : public BlocksOfBothKindsTest {
 protected:
  CharacterControllerTest() {
    Floor();
    Body->Height = 1.45f;
    Body->Radius = 0.22f;
    // The centre is half the height up, so the walker's position is at its feet.
    Body->Center = {0, Body->Height / 2, 0};
  }
  Vector3 Walk(Vector3 velocity, double seconds, int rate = 60) {
    // A part of a frame counts as a whole one: 0.01 seconds at 60 frames are 0.6, which makes one
    // frame.
    for (int frame = 0; frame < seconds * rate; ++frame) {
      GetApp().Time().Advance(1.0 / rate);
      GetApp().RunFrame();
      Body->SimpleMove(velocity);
    }
    return Walker->Position();
  }

  SceneObject* Walker = SceneObject::Create("walker");
  CharacterController* Body = Walker->Add<CharacterController>();
};
INSTANTIATE_TEST_SUITE_P(BoxesAndMeshes, CharacterControllerTest, testing::Bool());

TEST_P(CharacterControllerTest, FallsOrRisesToTheGroundAndWalksAsFastAtAnyFrameRate) {
  for (const auto [height, rate] : {std::pair{3.0f, 10}, {-0.15f, 60}, {-0.3f, 30}, {0.0f, 240}}) {
    Walker->SetPosition({0, height, 0});
    // The way is 3 * 2 = 6 and 4 * 2 = 8. The -10 has no part in it, since SimpleMove() leaves
    // falling to gravity.
    EXPECT_TRUE(IsNear(Walk({3, -10, 4}, 2, rate), {6, 0, 8}, 0.02f)) << rate;
    EXPECT_TRUE(Body->IsGrounded());
  }
}

TEST_P(CharacterControllerTest, SlidesAlongWallsAndRestsInCorners) {
  Block({0, 1, 2.01f}, {40, 2, 0.02f});
  Block({5.5f, 1, 0}, {1, 2, 40});
  Block({0, 1, 1}, Vector3::One())->IsTrigger = true;
  // At 10 frames a second each move is 5 metres long, far more than the wall's thickness of 0.02.
  // The body stops its radius before the wall, at 2 - 0.22 = 1.78.
  EXPECT_TRUE(IsNear(Walk({2, 0, 50}, 1, 10), {2, 0, 1.78f}, 0.03f));
  const Vector3 corner = Walk({2, 0, 2}, 3);
  EXPECT_TRUE(IsNear(corner, {4.78f, 0, 1.78f}, 0.01f));
  EXPECT_TRUE(IsNear(Walk({2, 0, 2}, 0.1), corner, 0.0005f));
}

TEST_P(CharacterControllerTest, ClimbsStepsButNoMore) {
  float x = 0;
  for (const auto [height, climbs] :
       {std::pair{0.05f, true}, {0.18f, true}, {0.3f, true}, {0.34f, false}, {0.45f, false}}) {
    Block({x += 5, height / 2, 6}, {3, height, 10});
    // The time is 2 / speed, so both walks cover 2 metres. The block begins at z = 1, and a body
    // it stops stays at 1 - 0.22 = 0.78.
    for (const auto [speed, rate] : {std::pair{0.5f, 120}, {5.0f, 30}}) {
      Walker->SetPosition({x, 0, 0});
      const Vector3 end = Walk({0, 0, speed}, 2 / speed, rate);
      EXPECT_TRUE(IsNear(end, climbs ? Vector3{x, height, 2} : Vector3{x, 0, 0.78f}, 0.2f))
          << height;
    }
  }
}

TEST_P(CharacterControllerTest, KeepsItsFeetOnStairsUpAndDown) {
  // Step n is n * 0.17 high and begins at z = 1 + n * 0.28. The eighth is 1.36 high and begins at
  // 3.24, so 90 frames at speed 3, which lead to z = 4.5, end on it.
  for (float step = 1; step <= 8; ++step)
    Block({0, step * 0.085f, 6 + step * 0.28f}, {3, step * 0.17f, 10});
  for (const float speed : {3.0f, -3.0f}) {
    Walk({}, 0.1);
    for (int frame = 0; frame < 90; ++frame) {
      Walk({0, 0, speed}, 0.01);
      ASSERT_TRUE(Body->IsGrounded()) << frame;
    }
    EXPECT_TRUE(IsNear(Walker->Position(), speed > 0 ? Vector3{0, 1.36f, 4.5f} : Vector3{}, 0.05f));
  }
}

TEST_P(CharacterControllerTest, WalksUpGentleSlopesAndSlipsOffSteepOnes) {
  Block({0, 0, 1}, {3, 0.001f, 20}, {-30, 0, 0});
  Block({10, 0, 1}, {3, 0.001f, 20}, {-60, 0, 0});
  const Vector3 up = Walk({0, 0, 2}, 2);
  // At z = 4 the slope is 3 * tan(30°) = 1.73 high. The round foot touches it beside its lowest
  // point, which lifts the body by another 0.03.
  EXPECT_TRUE(IsNear(up, {0, 1.77f, 4}, 0.05f));
  EXPECT_TRUE(IsNear(Walk({}, 1), up));
  Walker->SetPosition({10, 0, 0});
  EXPECT_LT(Walk({0, 0, 2}, 3).Y, 0.05f);
  Walker->SetPosition({10, 3, 2});
  EXPECT_LT(Walk({}, 3).Y, 0.05f);
}

TEST_P(CharacterControllerTest, NeverGetsOutOfAClutteredYard) {
  GetApp().Random().seed(7);
  for (float turn = 0; turn < 360; turn += 72) {
    // Walls 4 metres from the middle need only 2 * 4 * tan(36°) = 5.8 of their 9 metres to meet,
    // so the corners are closed.
    Block(Quaternion::FromEuler({0, turn, 0}) * Vector3{0, 5, 4}, {9, 10, 0.02f}, {0, turn, 0});
  }
  for (int i = 0; i < 12; ++i) {
    const Vector3 place =
        Random::InsideUnitSphere().WithY(0).Normalized() * Random::Range(1.5f, 3.f);
    Block(place, Random::InsideUnitSphere().Abs() + Vector3::One() * 0.1f,
          Random::InsideUnitSphere() * 90);
  }
  float walked = 0;
  for (int leg = 0; leg < 60; ++leg) {
    const Vector3 from = Walker->Position();
    const Vector3 to =
        Walk(Random::InsideUnitSphere().WithY(0).Normalized() * 6, 0.5, leg % 2 ? 60 : 12);
    // The body's middle can get no further into a corner than about 3.78 / cos(36°) = 4.67, so 4.8
    // means it is through a wall.
    ASSERT_TRUE(to.Y > -0.001f && to.WithY(0).Length() < 4.8f) << leg;
    walked += Vector3::Distance(from, to);
  }
  // Sixty legs of 3 metres would be 180. A third of that shows that the body did not just get
  // stuck, which would also keep it inside.
  EXPECT_GT(walked, 60);
}

}  // namespace
}  // namespace Zorvan
