/*
 * Registers a wall shelf on two brass rods, with books, a potted plant and a small turned
 * ornament.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Box({0, 0, .11}, {1.1, .035, .22}, Oak, .01f);
  for (const float x : {-.38f, .38f}) kit.Rod({x, -.14, .01}, {x, 0, .18}, .01f, Brass);
  Books(kit, {0, .035, .11}, .52f);
  PottedLeaves(kit, {-.38, .035, .13}, .28f, Linen);
  kit.Lathe({-.13, .035, .12}, {{0, 0}, {.045, 0}, {.06, .05}, {.02, .12}, {.028, .15}}, Teal, 12);
}

// The body runs from the rods' lower end at -.14 up to .41, just above the leaves.
const Furniture shelf({.Name = "wall_shelf",
                       .Build = Build,
                       .Stands = Stands::OnWall,
                       .Body = BoxOn({0, -.14, .12}, {1.1, .55, .24})});

}  // namespace
}  // namespace Zorvan::Studio
