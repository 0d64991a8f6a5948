/*
 * One builder makes three hoodies that differ in their main colour; pocket and cords are painted,
 * while the hood is built separately.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Hoodie(Tailor& t) {
  Decal& decal = Garment(t, "tops_obj", .62, 1.05);
  decal.Pair([&] {
    // Half an outline, open at x 0, which its mirror image closes into a pocket.
    decal.Stroke({{0, .8}, {.045, .8}, {.075, .74}, {.075, .705}, {0, .705}}, .004,
                 t.Main.Darker(.45));
    decal.Stroke({{.025, 1}, {.028, .885}}, .008, t.Trim);
  });
  Bodice(t, t.Main, {.Ease = .012});
  Waistband(t, t.Main.Darker(.1));
  Hood(t, t.Main);
  Sleeves(t, Sleeve::Long, t.Main, t.Main.Darker(.1));
}

const Part parts[] = {{"tops/hoodie", Hoodie, {0x74c0f0}},
                      {"tops/hoodie_yellow", Hoodie, {0xffcd4d}},
                      {"tops/hoodie_mint", Hoodie, {0x62cdb5}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
