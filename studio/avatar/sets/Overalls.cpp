/*
 * Builds a short-sleeved shirt with denim trousers; the bib and straps are painted on the decal,
 * not built as shapes.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part overalls("set/overall", [](Tailor& t) {
  constexpr Paint denim = 0x5d86c2, shirt = 0xffe08a;
  Decal& decal = Garment(t, "set_obj", .4, 1.05);
  decal.Fill(Box({-.36, .6}, {.36, .79}), denim);
  decal.Pair([&] {
    // Reaching .001 past the centre makes the mirrored halves overlap, so no line of shirt shows
    // between them. The foot at .78 likewise overlaps the waist, which ends at .79.
    decal.Fill({{-.001, .92}, {.075, .92}, {.1, .78}, {-.001, .78}}, denim);
    decal.Stroke({{.06, .9}, {.13, 1.02}, {.22, 1.02}, {.32, .78}}, .026, denim);
    decal.Fill(Oval({.058, .9}, {.009, .01}), Gold);
    decal.Stroke({{0, .87}, {.04, .87}, {.04, .82}, {0, .805}}, .003, Cream);
  });
  PaintSeams(decal, Cream.Faded(.7));
  Bodice(t, shirt, {.Hem = .67, .IsTuckedIn = true});
  CrewNeck(t, Cream);
  Sleeves(t, Sleeve::Short, shirt, Cream);
  Trousers(t, denim, denim.Lighter(.4), {.Ease = .005});
  Socks(t, Cream, .2);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
