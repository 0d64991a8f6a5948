/*
 * Builds a cream blouse whose navy collar is painted on the decal, while the bow is a shape of its
 * own.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Part sailor("tops/sailor", [](Tailor& t) {
  constexpr Paint navy = 0x44548f;
  Decal& decal = Garment(t, "tops_obj", .62, 1.05);
  decal.Pair([&] {
    decal.Fill(
        {{-.001, .88}, {.15, .975}, {.25, .97}, {.26, .88}, {.355, .88}, {.355, 2}, {-.001, 2}},
        navy);
    decal.Stroke({{0, .897}, {.15, .988}}, .005, Cream);
    decal.Stroke({{.275, .98}, {.28, .895}, {.35, .895}}, .005, Cream);
  });
  // Painted after the collar, to cut the neck's opening out of the navy.
  decal.Fill({{0, .95}, {.09, 1.05}, {-.09, 1.05}}, Cream);
  Bodice(t, Cream, {.Hem = .68});
  Bow(t, {0, .895, .103}, .062, 0xf0506a);
  Sleeves(t, Sleeve::Puffed, Cream, navy);
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
