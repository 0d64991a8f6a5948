#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Hand(Kit& kit, const char* name, float z, Vector2 size, Paint paint, float angle) {
  const auto turned = kit.At({0, 0, z}, 0, 0, angle);
  const auto part = kit.Part(name);
  kit.Box({0, -.025, 0}, {size.X, size.Y + .025f, .003}, paint);
}

void Build(Kit& kit) {
  {
    const auto upright = kit.At({}, 0, 90);
    kit.Lathe({}, {{.2, .002}, {.205, .04}, {.19, .055}, {.175, .04}, {.175, .03}}, Oak, 28);
    kit.Lathe({}, {{.176, .03}, {0, .03}}, Linen.Glowing(.3f), 28);
  }
  for (int hour = 0; hour < 12; ++hour) {
    const auto turned = kit.At({0, 0, .032}, 0, 0, hour * 30);
    kit.Panel({0, .13, 0}, {hour % 3 ? .008f : .016f, .03}, Navy);
  }
  Hand(kit, "hour", .036f, {.018, .09}, Navy, 305);
  Hand(kit, "minute", .04f, {.012, .135}, Navy, 60);
  Hand(kit, "second", .044f, {.005, .14}, 0xe86860, 200);
  kit.Ball({0, 0, .044}, .012f, Brass);
}

const Furniture clock({.Name = "wall_clock",
                       .Build = Build,
                       .Stands = Stands::OnWall,
                       .Life = "InteriorClockAnalog\n"});

}  // namespace
}  // namespace Zorvan::Studio
