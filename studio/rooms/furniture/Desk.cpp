/*
 * Builds a desk from legs, an oak top and a linen drawer apron, and describes it in one Furniture
 * object.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.53, .22}, .66f);
  kit.Box({0, .65, 0}, {1.24, .05, .58}, Oak, .02f);
  kit.Box({0, .55, 0}, {1.04, .1, .48}, Linen, .01f);
  for (const float x : {-.26f, .26f}) Drawer(kit, {x, .56, .245}, {.46, .08}, Linen);
}

// The .Top box ends at .68 + .02 = .70, level with the oak slab's .65 + .05.
const Furniture desk({.Name = "desk", .Build = Build, .Top = BoxOn({0, .68, 0}, {1.2, .02, .54})});

}  // namespace
}  // namespace Zorvan::Studio
