/*
 * Models a speaker cabinet with two cones on its front panel.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  Legs(kit, {.15, .12}, .08f);
  kit.Box({0, .07, 0}, {.44, .78, .36}, Oak, .03f);
  kit.Box({0, .1, .175}, {.38, .72, .02}, Navy, .01f);
  // X is the cone's height on the front, Y its radius.
  for (const Vector2 cone : {Vector2{.33, .15}, Vector2{.65, .085}}) {
    // Turns the lathe's upright axis to face forward; the inner cone then begins at the ring's
    // last point.
    const auto facing = kit.At({0, cone.X, .185}, 0, 90);
    kit.Lathe({}, {{cone.Y, 0}, {cone.Y - .01f, .02}, {cone.Y - .022f, .018}}, Brass, 18);
    kit.Lathe({}, {{cone.Y - .022f, .018}, {.035, .002}, {.025, .018}, {0, .026}},
              Lilac.Darker(.25f), 18);
  }
}

const Furniture speaker({.Name = "speaker",
                         .Build = Build,
                         .Top = BoxOn({0, .83, 0}, {.42, .02, .34})});

}  // namespace
}  // namespace Zorvan::Studio
