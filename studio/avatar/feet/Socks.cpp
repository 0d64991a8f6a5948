/*
 * Knits socks of a given height, with trim stripes painted on the garment's decal before the socks
 * are made.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

Tailor::Description Knitted(float top, int stripes) {
  return [=](Tailor& t) {
    Decal& decal = Garment(t, "socks_obj", top - .2f, top + .01f);
    for (int i = 0; i < stripes; ++i) {
      // Each stripe is .018 high and they repeat every .04; for a top of .31 the first spans .292
      // to .274.
      decal.Fill(Box({.38, top - .018f - i * .04f}, {1, top - .036f - i * .04f}), t.Trim);
    }
    Socks(t, t.Main, top);
  };
}

const Part parts[] = {{"socks/white", Knitted(.215, 1), {Cream, 0x8fc4ec}},
                      {"socks/stripe", Knitted(.31, 4), {Cream, 0xf2644f}},
                      {"socks/knee", Knitted(.41, 1), {0x403c58}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
