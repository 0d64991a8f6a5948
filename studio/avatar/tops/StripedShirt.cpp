/*
 * One builder makes three striped tops from a main colour and a stripe colour.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Striped(Tailor& t) {
  Decal& decal = Garment(t, "tops_obj", .62, 1.05);
  // Gives four stripes, starting at .73, .79, .85 and .91. The limit holds for a stripe's start,
  // so the last one ends at .938.
  for (float y = .73; y < .93f; y += .06f) decal.Fill(Box({-1, y}, {1, y + .028f}), t.Trim);
  Bodice(t, t.Main, {.Ease = .012});
  Waistband(t, t.Main.Darker(.08));
  CrewNeck(t, t.Main.Darker(.08), .015);
  Sleeves(t, Sleeve::Long, t.Main, t.Main.Darker(.08));
}

const Part parts[] = {{"tops/shirt", Striped, {0xfff6e8, 0x3c5a9c}},
                      {"tops/sweater_red", Striped, {0xfff3e0, 0xd1495b}},
                      {"tops/sweater_green", Striped, {0x4f9d7e, 0xfbe9c8}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
