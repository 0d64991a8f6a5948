/*
 * Models a sideboard with a door at each side and three drawers between.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.52, .14}, .18f);
  kit.Box({0, .17, 0}, {1.24, .55, .4}, Oak, .02f);
  for (const float x : {-.4f, .4f}) Drawer(kit, {x, .2, .2}, {.38, .49}, x < 0 ? Teal : Linen);
  for (int row = 0; row < 3; ++row) {
    // Drawers start at .2, .367 and .534; the last ends at .689, practically level with the doors'
    // .69.
    Drawer(kit, {0, .2f + row * .167f, .2}, {.38, .155}, row == 1 ? Coral : Mustard);
  }
}

const Furniture board({.Name = "sideboard",
                       .Build = Build,
                       .Top = BoxOn({0, .7, 0}, {1.2, .02, .38})});

}  // namespace
}  // namespace Zorvan::Studio
