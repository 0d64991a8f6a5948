/*
 * Models a tray with a teapot and two filled cups.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Box({}, {.42, .015, .3}, Walnut.Lighter(.15f), .007f);
  kit.Egg({0, .085, -.05}, {.085, .072, .085}, Teal, 14);
  kit.Rod({.06, .075, -.05}, {.14, .14, -.05}, .012f, Teal, 6);
  kit.Ball({0, .165, -.05}, .016f, Oak);
  kit.Sweep(
      [](float t) {
        // The handle bows out from x = -.07 to -.13 and back, while y falls from .13 to .05.
        return Vector3{-.07f - Sin(t * 180) * .06f, .09f + Cos(t * 180) * .04f, -.05};
      },
      .008f, Teal, 6);
  for (const float x : {-.13f, .13f}) {
    kit.Lathe({x, .015, .07}, {{.06, .008}, {.022, .004}, {.042, .06}, {.037, .06}, {.033, .048}},
              Linen, 12);
    // The tea lies at .063, exactly where the cup's inner profile ends: .015 + .048.
    kit.Lathe({x, .063, .07}, {{.034, 0}, {0, 0}}, 0xb8c860, 12);
  }
}

const Furniture set({.Name = "tea_set", .Build = Build});

}  // namespace
}  // namespace Zorvan::Studio
