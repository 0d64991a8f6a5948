/*
 * Models a nightstand with two drawers and a usable top.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.16, .14}, .16f);
  kit.Box({0, .15, 0}, {.44, .35, .38}, Linen, .02f);
  // The drawers span .18 to .315 and .335 to .47, leaving a .02 gap between them.
  for (const float y : {.18f, .335f}) Drawer(kit, {0, y, .19}, {.38, .135}, Oak);
}

const Furniture stand({.Name = "nightstand",
                       .Build = Build,
                       .Top = BoxOn({0, .48, 0}, {.42, .02, .36})});

}  // namespace
}  // namespace Zorvan::Studio
