/*
 * Builds a hanging lamp downwards from the ceiling at y = 0, with its light source just below the
 * middle of the glowing globe.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Lathe({0, -.04, 0}, {{0, 0}, {.06, 0}, {.08, .04}}, Brass, 12);
  kit.Rod({0, -.4, 0}, {}, .007f, Walnut);
  kit.Lathe({0, -.43, 0}, {{.09, 0}, {.05, .04}, {0, .06}}, Brass, 12);
  kit.Egg({0, -.55, 0}, {.19, .145, .19}, {0xf8b484, 1}, 24);
}

const Furniture light({.Name = "ceiling_light",
                       .Build = Build,
                       .Stands = Stands::OnCeiling,
                       .Effects = Lamplight({0, -.62, 0}, .35f, 3.2f)});

}  // namespace
}  // namespace Zorvan::Studio
