/*
 * Builds a wing from four panels and mirrors it, with each further panel shorter, bluer and turned
 * 20 degrees lower.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Accessory wings("back/wings", "back_attach", [](Tailor& t) {
  t.Pair([&] {
    for (int fold = 0; fold < 4; ++fold) {
      const float length = .36f - fold * .055f;
      // The .004 per fold keeps overlapping panels out of one plane.
      t.Within({.03, .775, -.125f - fold * .004f}, {0, 26, 13.f - fold * 20}, [&] {
        t.Cushion({{0, 0}, {length * .7f, .055}, {length, .01}, {length * .7f, -.045}}, .008,
                  Cream.Mixed(0xa8d4ff, fold * .22f));
      });
    }
  });
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
