/*
 * Builds an armchair from rounded boxes and gives it an outline and a seat, whose trigger box is
 * somewhat larger than the chair.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.27, .25}, .16f);
  kit.Box({0, .15, 0}, {.7, .16, .66}, Teal, .06f);
  Cushion(kit, {0, .35, .04}, {.56, .16, .58}, Teal.Lighter(.3f));
  for (const float x : {-.33f, .33f}) kit.Box({x, .15, 0}, {.14, .42, .68}, Teal, .065f);
  // Tilts all that follows by 8 degrees, so the back and its buttons have to come last.
  const auto back = kit.At({0, .22, -.26}, 0, -8);
  kit.Box({}, {.72, .72, .17}, Teal, .08f);
  for (const float x : {-.15f, 0.f, .15f}) kit.Ball({x, .5, .082}, .018f, Mustard);
}

const Furniture armchair({.Name = "armchair",
                          .Build = Build,
                          .Life = Outlined + Seat("seat", {0, 0, .4}, BoxOn({}, {.82, .95, .8}))});

}  // namespace
}  // namespace Zorvan::Studio
