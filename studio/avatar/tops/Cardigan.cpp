/*
 * One builder serves both cardigans; the colours in parts reach it as t.Main and t.Trim, and only
 * the tie uses Trim.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Cardigan(Tailor& t) {
  Decal& decal = Garment(t, "tops_obj", .62, 1.05);
  decal.Fill({{0, .86}, {.1, 1.05}, {-.1, 1.05}}, Cream);
  decal.Pair([&] {
    // The mirrored strokes meet at x 0, so they frame the neck and then run down as one band.
    decal.Stroke({{.1, 1.05}, {0, .86}, {0, .6}}, .016, t.Main.Darker(.18));
    decal.Fill(Box({.055, .705}, {.11, .76}), t.Main.Darker(.18));
  });
  // The buttons lie on that band, so they come after it.
  for (const float y : {.83, .78, .73}) decal.Fill(Oval({0, y}, {.007, .008}), Cream);
  decal.Fill({{0, 1}, {.014, .92}, {0, .89}, {-.014, .92}}, t.Trim);
  Bodice(t, t.Main, {.Ease = .01});
  Waistband(t, t.Main.Darker(.18));
  ShirtCollar(t, Cream);
  Sleeves(t, Sleeve::Long, t.Main, t.Main.Darker(.18));
}

const Part parts[] = {{"tops/cardigan", Cardigan, {0xf5b3c4, 0xd1495b}},
                      {"tops/cardigan_camel", Cardigan, {0xd9b078, 0x3f6a58}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
