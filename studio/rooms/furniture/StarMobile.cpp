/*
 * Models a ceiling mobile with a crescent in the centre and five stars on arms.
 */
#include "studio/places/parts/Lights.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Drum({0, -.02, 0}, .035f, .02f, Brass);
  kit.Rod({0, -.42, 0}, {}, .003f, Linen, 3);
  Crescent(kit, {0, -.52, 0}, .12f, {0xffd878, .9f});
  for (float i = 0; i < 5; ++i) {
    // WithY keeps x and z, so each thread hangs straight down; the remainder varies the star
    // heights: -.4, -.57, -.74, -.49, -.66.
    const Vector3 tip = Toward(i * 72 + 20, .3f).WithY(-.24),
                  star = tip.WithY(-.4f - std::fmod(i * .17f, .42f));
    kit.Rod({0, -.18, 0}, tip, .005f, Oak, 4);
    kit.Rod(star, tip, .0025f, Linen, 3);
    const auto turned = kit.At(star, kit.Roll(-40, 40));
    PlumpStar(kit, {}, .07f, Paint(i < 2 ? Rose : i < 4 ? 0xa8d8ff : Mustard).Glowing(.7f));
  }
}

const Furniture mobile({.Name = "star_mobile", .Build = Build, .Stands = Stands::OnCeiling});

}  // namespace
}  // namespace Zorvan::Studio
