/*
 * Registers a short cut with a swept fringe, a tucked back and one thin tuft that rises from the
 * crown and curls backwards.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("short", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 75, .Sides = 112, .Sweep = 9});
  hair.Back({.End = 120, .Tuck = .43, .Flick = .02});
  hair.Tuft({{0, .19, -.04}, {.01, .235, -.05}, {.04, .25, -.08}, {.07, .235, -.1}}, .014);
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
