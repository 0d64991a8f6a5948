// A bare yard of 80 by 80 metres, for tests that need ground but no city. Around the origin nothing
// is in the way; the obstacles stand at x from -38 to -28 and z from -38 to -28.
#include "studio/places/Place.h"
#include "studio/places/parts/Ground.h"

namespace Zorvan::Studio {
namespace {

void Build(Kit& kit) {
  const auto coarse = kit.CutTo(80);
  const auto solid = kit.Solid();
  kit.Box({0, -1, 0}, {80, 1, 80}, 0xe0d4c8);
  for (float yaw = 0; yaw < 360; yaw += 90) {
    const auto side = kit.At({}, yaw);
    kit.Box({0, 0, 40}, {80, 3, 1}, 0xb8ccf0);
  }
  kit.Box({-30, 0, -36}, {4, .14, 4}, 0xf8c8b4);
  kit.Box({-36, 0, -30}, {4, 3, .4}, 0xb0dcd4);
  Stairs(kit, {-36, 0, -34}, 3, 6, 0xfae6b4);
}

const Commission test("places/test", [](Work& work) {
  MakePlace(work, {.Bundle = "TestPlace",
                   .Name = "test",
                   .Build = Build,
                   .Day = "Environment mood=day shadowReach=0\n",
                   .BakeReach = 0});
});

}  // namespace
}  // namespace Zorvan::Studio
