/*
 * Registers a style with a bun on either side. OnHead sets a tilted local frame first, so puff and
 * tie are placed relative to the bun, not the skull.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("buns", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 77, .Sides = 138});
  hair.Back({.End = 122, .Tuck = .5}, 88);
  t.Pair([&] {
    OnHead(t, {.235, .015, -.095}, {0, 22, -80});
    hair.Puff({0, .012, 0}, {.078, .07, .078}, 14);
    hair.Tie(t.Hoop({0, -.022, 0}, {.07, 0, 0}, {0, 0, .07}, {.015, .015}, t.Trim));
  });
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
