/*
 * Checks the math types against values worked out by hand, or by undoing what was done. The tests
 * share nothing. Most of their points lie where a formula easily goes wrong: mirrored scales,
 * opposite directions, times outside a curve and uneven frame rates.
 */
#include "engine/math/Bounds.h"
#include "engine/math/Curve.h"
#include "engine/math/Math.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Noise.h"
#include "engine/math/Plane.h"
#include "engine/math/Spline.h"
#include "tests/support/Near.h"

namespace Zorvan {
namespace {

TEST(MathTest, AMatrixDoesWhatItsPartsDoAndCanBeUndone) {
  const Quaternion turn = Quaternion::FromEuler({20, 130, -40});
  // The negative x mirrors the shape. Decompose has to give the minus back to x, although a
  // mirrored matrix can be split in other ways too.
  const Vector3 place{1, 2, 3}, scale{-2, 0.5f, 3}, point{0.3f, -4, 7};
  const Matrix4 matrix = Matrix4::TRS(place, turn, scale);
  EXPECT_TRUE(IsNear(matrix.MultiplyPoint(point), place + turn * Vector3::Scale(scale, point)));
  EXPECT_TRUE(IsNear((matrix.Inverse() * matrix).MultiplyPoint(point), point));

  Vector3 foundPlace, foundScale;
  Quaternion foundTurn;
  matrix.Decompose(foundPlace, foundTurn, foundScale);
  EXPECT_TRUE(IsNear(foundScale, scale));
  EXPECT_LT(Quaternion::Angle(foundTurn, turn), 0.01f);
}

TEST(MathTest, AnEyeSeesWhatIsToItsRightOnTheRight) {
  const Matrix4 seen = Matrix4::Perspective(90, 2, 1, 100) *
                       Matrix4::View({0, 1, 0}, Quaternion::FromEuler({0, 90, 0}));
  // Turned by 90 degrees, the eye looks along +x. The point is 1 ahead, 1 up and 2 to the right,
  // and the view is twice as wide as high, so it lands in the upper right corner, at -1 on the
  // near plane.
  EXPECT_TRUE(IsNear(seen.ProjectPoint({1, 2, -2}), {1, 1, -1}));
  EXPECT_TRUE(IsNear(seen.Inverse().ProjectPoint({0, 0, 1}), {100, 1, 0}, 0.01f));
}

TEST(MathTest, TurnsLeadWhereTheyShouldEvenStraightUpOrBack) {
  // Straight up leaves LookRotation without a usable up direction, and from up to down there are
  // many axes to turn around.
  for (const Vector3 to : {Vector3::Up(), Vector3::Down(), Vector3::Back(), Vector3{1, 2, 3}}) {
    EXPECT_TRUE(IsNear(Quaternion::LookRotation(to) * Vector3::Forward(), to.Normalized()));
    EXPECT_TRUE(
        IsNear(Quaternion::FromToRotation(Vector3::Up(), to) * Vector3::Up(), to.Normalized()));
  }
  EXPECT_FLOAT_EQ(Vector3::SignedAngle(Vector3::Forward(), Vector3::Right(), Vector3::Up()), 90);
  EXPECT_FLOAT_EQ(Math::DeltaAngle(350, 10), 20);
  // Halves go to the even number, 2 and 4; rounding both up would give 7.
  EXPECT_EQ(Math::RoundToInt(2.5f) + Math::RoundToInt(3.5f), 6);
}

TEST(MathTest, ASpringTakesTheSameWayAtAnyFrameRate) {
  const auto after = [](int frames) {
    float value = 0, velocity = 0;
    for (int i = 0; i < frames; ++i)
      value = Math::SmoothDamp(value, 10, velocity, 0.5f, 0.5f / frames);
    return value;
  };
  EXPECT_NEAR(after(5), after(120), 0.001);
  // The spring's exact way after half a second is 10 * (1 - 3 * exp(-2)), about 5.94.
  EXPECT_NEAR(after(5), 5.94, 0.01);
}

TEST(MathTest, RaysMeetBoxesAndPlanesOnlyAhead) {
  const Bounds box{{0, 0, 5}, {1, 1, 1}};
  EXPECT_EQ(box.Raycast({{}, Vector3::Forward()}), 4);
  EXPECT_FALSE(box.Raycast({{}, Vector3::Back()}));
  EXPECT_FALSE(box.Raycast({{2, 0, 0}, Vector3::Forward()}));
  const Plane floor = Plane::Through({0, -2, 0}, Vector3::Up());
  EXPECT_EQ(floor.Raycast({{}, Vector3::Down()}), 2);
  EXPECT_FALSE(floor.Raycast({{}, Vector3::Up()}));
}

TEST(MathTest, ACurveIsStraightUnlessItsKeysHaveSlopes) {
  Curve curve;
  ASSERT_TRUE(ReadTuned("0,0;1,4;3,0,0,0;5,8,0,0", curve));
  // At 3.5, a quarter of the way between two flat keys, the share is 3/16 - 2/64 = 0.15625, and 8
  // times that is 1.25. Outside the keys the nearest one's value holds.
  for (const auto [time, value] : {std::pair{-1.f, 0.f}, {0.25f, 1}, {3.5f, 1.25f}, {9, 8}}) {
    EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
  }
  EXPECT_FALSE(ReadTuned("1,0;0,1", curve));
}

TEST(MathTest, ASplineIsPassedAtAnEvenSpeed) {
  const Spline round({{0, 0, 0}, {2, 0, 0}, {9, 0, 4}, {0, 0, 8}}, true);
  for (float share = 0; share < 1; share += 0.05f) {
    const float step = Vector3::Distance(round.PositionAt(share), round.PositionAt(share + 0.01f));
    EXPECT_NEAR(step, round.Length() / 100, 0.02);
  }
  // A closed spline goes round again after 1, while an open one stays at its end.
  EXPECT_TRUE(IsNear(round.PositionAt(1.25f), round.PositionAt(0.25f)));
  EXPECT_TRUE(IsNear(Spline({{0, 0, 0}, {1, 2, 3}}).PositionAt(7), {1, 2, 3}));
}

TEST(MathTest, NoiseIsSmoothAndLiesAroundAHalf) {
  float sum = 0, most = 0;
  for (int i = -2000; i < 2000; ++i) {
    const float x = i * 0.037f, y = i * 0.011f, value = Noise::Smooth(x, y);
    ASSERT_NEAR(value, Noise::Smooth(x + 0.01f, y), 0.02);
    sum += value;
    most = std::max(most, value);
  }
  EXPECT_NEAR(sum / 4000, 0.5, 0.03);
  EXPECT_GT(most, 0.8f);
}

}  // namespace
}  // namespace Zorvan
