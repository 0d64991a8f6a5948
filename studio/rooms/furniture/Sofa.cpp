/*
 * Models a two-seat sofa by mirroring arm, seat cushion and leaning pillow, and describes both
 * seats in .Life.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.7, .27}, .12f);
  kit.Box({0, .1, 0}, {1.55, .2, .72}, Coral, .06f);
  kit.Box({0, .2, -.28}, {1.55, .62, .2}, Coral, .09f);
  for (const float side : {-1, 1}) {
    kit.Box({side * .77f, .1, 0}, {.2, .46, .76}, Coral, .09f);
    Cushion(kit, {side * .335f, .35, .07}, {.68, .16, .62}, Coral.Lighter(.25f));
    // The pillow is built at this frame's origin, so it takes the lean and the mirrored yaw.
    const auto leaning = kit.At({side * .46f, .58, -.1}, side * -18, 68, 0);
    Cushion(kit, {}, {.38, .15, .36}, side < 0 ? Linen : Mustard);
  }
}

// "left" is +x; the two boxes meet at x = 0.
const Furniture sofa({.Name = "sofa",
                      .Build = Build,
                      .Life = Outlined +
                              Seat("left", {.33, 0, .44}, BoxOn({.44, 0, 0}, {.88, .84, .8})) +
                              Seat("right", {-.33, 0, .44}, BoxOn({-.44, 0, 0}, {.88, .84, .8}))});

}  // namespace
}  // namespace Zorvan::Studio
