/*
 * Builds a scarf, from a ring around the neck and one hanging end, and a bow tie.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Scarf(Tailor& t) {
  t.Hoop({0, 1.018, -.004}, {0, .018, -.09}, {.092, 0, 0}, {.032, .03}, t.Main);
  const auto end = [&](float top, float bottom, Paint paint) {
    const auto at = [](float y) {
      // Above .93 the end leans back towards the neck: at height 1 it is .3 * .07 = .021 further
      // back than the part that hangs straight.
      return Ring{{.05f + (1 - y) * .1f, y, .124f - std::max(y - .93f, 0.f) * .3f}, .034, .011};
    };
    // The last ring repeats the bottom's place with radius 0, which closes it flat.
    t.Loft({at(top), at((top + bottom) / 2), at(bottom), {at(bottom).At, 0}}, paint,
           {.Sides = 8, .Smoothing = 0, .Roundness = .6});
  };
  end(1, .87, t.Main);
  // Starts at the height where the piece above stops, so that the stripe leaves no gap.
  end(.87, .85, t.Trim);
  end(.85, .82, t.Main);
}

const Accessory neckwear[] = {{"neck/scarf", "neck_attach", Scarf, {0xdc4650}},
                              {"neck/bow_tie",
                               "neck_attach",
                               [](Tailor& t) {
                                 Bow(t, {0, .985, .105}, .055, t.Main);
                               },
                               {0x8a68d0}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
