/*
 * Builds a wooden chair with a seat trigger; the four rods of its back end inside the seat and the
 * rail, so no gap shows.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.16, .16}, .34f);
  kit.Box({0, .32, 0}, {.42, .04, .42}, Oak, .015f);
  Cushion(kit, {0, .385, .01}, {.4, .08, .39}, 0xec8c90);
  kit.Box({0, .68, -.2}, {.42, .12, .035}, Oak, .015f);
  for (const float x : {-.16f, -.055f, .055f, .16f})
    kit.Rod({x, .35, -.18}, {x, .7, -.2}, .012f, Oak);
}

const Furniture chair({.Name = "chair",
                       .Build = Build,
                       .Life = Outlined + Seat("seat", {0, 0, .29}, BoxOn({}, {.46, .82, .46}))});

}  // namespace
}  // namespace Zorvan::Studio
