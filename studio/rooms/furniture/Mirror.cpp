/*
 * Models a standing mirror with a painted pane behind a PlanarMirror object.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Box({0, .1, 0}, {.66, 1.56, .05}, Oak, .024f);
  for (const float x : {-.26f, .26f}) {
    kit.Box({x, 0, 0}, {.05, .05, .38}, Walnut, .02f);
    kit.Box({x, .04, 0}, {.04, .08, .04}, Walnut);
  }
  // What shows where it does not reflect.
  kit.Panel({0, .16, .027}, {.54, 1.44}, {0xcfe4f4, .3f});
  // The lower streak is .1 tall and the upper .04.
  for (const float y : {.9f, 1.08f}) {
    kit.Quad({.2, y, .028}, {-.4, .32, 0}, {0, y < 1 ? .1f : .04f, 0}, {0xf4faff, .4f});
  }
}

// The mirror's centre .88 is .16 + 1.44 / 2, and its z of .031 clears pane and streaks.
const Furniture mirror({.Name = "mirror", .Build = Build, .Life = R"(object mirror at=0,0.88,0.031
  PlanarMirror size=0.54,1.44
InteriorGlass
)"});

}  // namespace
}  // namespace Zorvan::Studio
