/*
 * Offers the eyebrow parts as variations of one style, each naming just the fields that differ
 * from the default. Brows copies the style into the description, which outlives the call.
 */
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

Tailor::Description Brows(BrowStyle style) {
  return [=](Tailor& t) { Eyebrows(t, style); };
}

const Part parts[] = {
    {"eyebrow/ch004_soft", Brows({})},
    {"eyebrow/bold", Brows({.Thickness = .3, .Tilt = .13})},
    {"eyebrow/worried", Brows({.Thickness = .14, .Tilt = -.17})},
    {"eyebrow/short", Brows({.Thickness = .42, .Length = .5})},
};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
