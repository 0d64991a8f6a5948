/*
 * Paints the pattern of a coat on a decal and builds it with sleeves, trousers and socks as one
 * set.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part happi("set/happi", [](Tailor& t) {
  constexpr Paint blue = 0x3f7fd0, dark = 0x33304a;
  Decal& decal = Garment(t, "set_obj", .6, 1.05);
  // Every other box sits .03 higher, which makes a checker of two rows from x -.35 to .35, just
  // above the hem at .645.
  for (int i = 0; i < 20; ++i) {
    const float x = -.35f + i * .035f, y = .655f + i % 2 * .03f;
    decal.Fill(Box({x, y}, {x + .035f, y + .03f}), Cream);
  }
  decal.Fill(Box({-.03, .65}, {.03, 2}), Cream);
  decal.Pair([&] {
    decal.Stroke({{.075, 1.05}, {.035, .9}, {.03, .66}}, .026, dark);
    decal.Inside(Box({0, 0}, {.36, 2}), [&] {
      decal.Fill(Oval({.35, .87}, {.06, .06}), 0xe8504f);
    });
  });
  // Painted last, so that this band runs over the dark stripes, which reach down to .66.
  decal.Fill(Box({-.36, .745}, {.36, .78}), 0xe8504f);
  Bodice(t, blue, {.Ease = .008, .Hem = .645});
  CrewNeck(t, dark, .013);
  Sleeves(t, Sleeve::Wide, blue, Cream);
  Trousers(t, dark, dark, {.Hem = .43});
  Socks(t, Cream, .21);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
