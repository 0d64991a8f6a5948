/*
 * Builds a pair of boots from a shaft of the given height and a shoe, whose last paint is the main
 * colour darkened to .6.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

Tailor::Description Boots(float top) {
  return [=](Tailor& t) {
    t.Piece("shoes_obj");
    t.Pair([&] {
      BootShaft(t, t.Main, t.Trim, top);
      Shoe(t, t.Main, t.Main.Darker(.6));
    });
  };
}

const Part parts[] = {{"shoes/boots", Boots(.24), {0xffcd3d}},
                      {"shoes/boots_brown", Boots(.2), {0x9a6244, 0xf0dcc0}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
