/*
 * Strings thirteen glowing bulbs along a wire on the wall, with Wire giving the path for both.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

Vector3 Wire(float t) {
  // The absolute sine makes two equal sags: .1 at both ends and the middle, -.07 at t = .25 and
  // .75.
  return {(t - .5f) * 2.6f, .1f - .17f * std::abs(Sin(t * 360)), .035};
}

void Build(Kit& kit) {
  kit.Sweep(Wire, .005f, Walnut, 24, 3);
  for (float i = 0; i <= 12; ++i) {
    const Vector3 bulb = Wire(i / 12) - Vector3{0, .035, 0};
    kit.Ball(bulb, .028f, {0xffd080, 1}, 7);
    Halo(kit, {bulb.X, bulb.Y, .006}, .2f, Paint(0xffb060).Faded(.3f));
  }
}

const Furniture lights({.Name = "string_lights",
                        .Build = Build,
                        .Stands = Stands::OnWall,
                        .Effects = Lamplight({0, -.35, .5}, .55f, 2.1f),
                        .HasShade = false});

}  // namespace
}  // namespace Zorvan::Studio
