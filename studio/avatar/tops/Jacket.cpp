/*
 * One builder makes both jackets, with body and sleeves in different colours and the front strip
 * painted on.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Varsity(Tailor& t) {
  Decal& decal = Garment(t, "tops_obj", .62, 1.05);
  // Heights 0 and 2 lie beyond the .62 and 1.05 given to Garment, so the strip runs the whole way.
  decal.Fill(Box({-.038, 2}, {.038, 0}), Cream);
  decal.Pair([&] {
    decal.Stroke({{.04, 2}, {.04, 0}}, .009, t.Trim);
    decal.Stroke({{.075, .78}, {.1, .73}}, .008, Cream);
  });
  decal.Fill(Star({-.088, .9}, .026), t.Trim);
  Bodice(t, t.Main, {.Ease = .012});
  Waistband(t, t.Trim);
  CrewNeck(t, t.Trim, .014);
  Sleeves(t, Sleeve::Long, Cream, t.Trim);
}

const Part parts[] = {{"tops/jacket", Varsity, {0x35508c, 0xffc845}},
                      {"tops/jacket_red", Varsity, {0xc8444f, 0x3f3a52}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
