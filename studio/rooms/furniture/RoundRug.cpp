/*
 * Models a flat rug of eight concentric coloured rings with its shade turned off.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  constexpr Paint rings[] = {Coral, Linen, Mustard, Linen, Rose, Teal, Linen, Coral};
  for (int i = 0; i < 8; ++i) {
    // Each ring is .1 wide and ends where the next begins; the last runs from .1 to the centre.
    const float outer = .8f - i * .1f;
    kit.Lathe({},
              {{outer, .006}, {outer - .025f, .015}, {outer - .075f, .015}, {outer - .1f, .009}},
              rings[i], 32);
  }
}

const Furniture rug({.Name = "round_rug", .Build = Build, .HasShade = false});

}  // namespace
}  // namespace Zorvan::Studio
