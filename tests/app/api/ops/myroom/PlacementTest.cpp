/*
 * Checks how places and turns of room objects are converted to their stored form and back.
 */
#include <gtest/gtest.h>

#include "app/api/ops/myroom/MyroomObject.h"
#include "app/api/ops/myroom/Placement.h"

namespace Zorvan {
namespace {

using Position = MyroomGetObjectListResponsePosition;
using Rotation = MyroomGetObjectListResponseRotation;

TEST(PlacementTest, PositionsTravelUnchanged) {
  const Vector3 place{-1.25f, 0.1f, 1234.567f};
  EXPECT_EQ(ToVector(ToPosition<Position>(place)), place);
}

TEST(PlacementTest, RotationsTravelInWholeDegrees) {
  struct Case {
    Vector3 Turned;
    Rotation Stored;
  };
  // Angles are rounded to the nearest degree, and negative ones go up by 360: -90 becomes 270.
  // 359.7 becomes 360 and not 0, while -0.004 becomes 0 and not 360.
  const Case cases[] = {
      {{0, 90, 0}, {0, 90, 0}},     {{10, 20, 30}, {10, 20, 30}}, {{0, 44.4f, 0}, {0, 44, 0}},
      {{0, 44.6f, 0}, {0, 45, 0}},  {{0, 0, -90}, {0, 0, 270}},   {{0, 359.7f, 0}, {0, 360, 0}},
      {{0, -0.004f, 0}, {0, 0, 0}}, {{-30, 0, 0}, {330, 0, 0}},
  };
  for (const Case& c : cases) {
    const Rotation stored = ToRotation<Rotation>(Quaternion::FromEuler(c.Turned));
    EXPECT_EQ(stored, c.Stored) << Dump(stored);
  }
}

TEST(PlacementTest, StoredAnglesTurnAnObjectAboutZThenXThenY) {
  // X first takes up (0, 1, 0) to (0, 0, 1), then Y takes that to (1, 0, 0). With Y first the
  // result would be (0, 0, 1).
  const Vector3 turned = ToQuaternion(Rotation{90, 90, 0}).Rotate({0, 1, 0});
  EXPECT_NEAR(turned.X, 1, 1e-5);
  EXPECT_NEAR(turned.Y, 0, 1e-5);
  EXPECT_NEAR(turned.Z, 0, 1e-5);
}

}  // namespace
}  // namespace Zorvan
