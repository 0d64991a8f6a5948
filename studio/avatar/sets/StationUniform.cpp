/*
 * Builds a jacket and trousers in one green, with shirt front, tie, buttons and tag painted on.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part uniform("set/uniform", [](Tailor& t) {
  constexpr Paint green = 0x2f5f68;
  Decal& decal = Garment(t, "set_obj", .6, 1.05);
  decal.Fill({{0, .88}, {.085, 1.05}, {-.085, 1.05}}, Cream);
  decal.Fill({{0, 1}, {.014, .92}, {0, .89}, {-.014, .92}}, 0xd1495b);
  decal.Pair([&] {
    // Follows the edge of the cream triangle, so it has to be painted after it.
    decal.Stroke({{.085, 1.05}, {0, .88}}, .005, Gold);
    for (const float y : {.84, .78, .72}) decal.Fill(Oval({.032, y}, {.008, .009}), Gold);
  });
  // Stands outside the Pair, so that the tag appears on one side only.
  decal.Fill(Box({-.11, .885}, {-.06, .902}), Cream);
  Bodice(t, green, {.Ease = .006, .Hem = .645});
  ShirtCollar(t, Cream);
  Sleeves(t, Sleeve::Long, green, Gold);
  Trousers(t, green, green.Darker(.3));
  Socks(t, Ink, .2);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
