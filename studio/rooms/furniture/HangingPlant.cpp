/*
 * Models a potted plant hung from the ceiling: the origin is the mounting point, so the parts hang
 * at negative y.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Drum({0, -.02, 0}, .035f, .02f, Brass);
  for (const float yaw : {0, 120, 240}) kit.Rod(Toward(yaw, .14f).WithY(-.5), {}, .004f, Oak, 3);
  kit.Lathe({0, -.64, 0}, {{0, 0}, {.08, .01}, {.135, .07}, {.145, .15}, {0, .14}}, Linen, 14);
  for (float vine = 0; vine < 9; ++vine) {
    const float length = kit.Roll(.2f, .55f);
    for (float t = 0; t < length; t += .06f) {
      // Leaves move outward by at most .09, then only fall, faster with t: at t = .48 the radius
      // is .19 and y is about -.83.
      const auto leaf =
          kit.At(Toward(vine * 40, .1f + std::min(t, .09f)).WithY(-.44f - t * t * 1.7f),
                 vine * 40 + kit.Roll(-40, 40), kit.Roll(-50, -10));
      kit.Egg({}, {.042, .052, .01}, Paint(0x48a870).Mixed(0xa8dc78, kit.Roll(0, 1)).Glowing(.1f),
              6);
    }
  }
}

const Furniture plant({.Name = "hanging_plant", .Build = Build, .Stands = Stands::OnCeiling});

}  // namespace
}  // namespace Zorvan::Studio
