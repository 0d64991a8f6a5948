/*
 * Models a lantern hanging below its ceiling mount at the origin, with cord, patterned paper body
 * and tassel.
 */
#include "studio/places/pictures/Signs.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Drum({0, -.03, 0}, .05f, .03f, Walnut);
  kit.Rod({0, -.25, 0}, {}, .006f, Walnut);
  kit.Egg({0, -.5, 0}, {.21, .27, .21}, {0xff9078, 1}, 16, Signs::Lantern());
  kit.Lathe({0, -.92, 0}, {{0, 0}, {.025, 0}, {.008, .12}, {.004, .17}}, 0xe0483e, 8);
}

// The light at -.55 lies inside the paper body, which is centred on -.5.
const Furniture lantern({.Name = "paper_lantern",
                         .Build = Build,
                         .Stands = Stands::OnCeiling,
                         .Effects = Lamplight({0, -.55, 0}, .6f, 3)});

}  // namespace
}  // namespace Zorvan::Studio
