/*
 * Registers a spiky style that adds a ring of locks and a row of four tufts to the usual fringe
 * and back.
 */
#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("spiky", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 74, .Sides = 108, .Sweep = -6});
  hair.Back({.End = 120, .Tuck = .45, .Flick = .04}, 86);
  for (const float a : {54, 122, 151, 180, 209, 238, 306})
    hair.Lock(a - 10, a, .048, {90 + 10 * Scatter(a), 0, .06});
  for (const float x : {-.09, -.03, .03, .09}) {
    // The parabola lowers the outer tufts to follow the skull: .1755 at x = .03, but .1395 at .09.
    // The growing factors on x lean them outwards.
    const float y = .18f - 5 * x * x, z = -.03f - .02f * Scatter(x);
    hair.Tuft({{x * .6f, y - .04f, z + .02f},
               {x, y + .025f, z - .01f},
               {x * 1.2f, y + .06f, z - .04f},
               {x * 1.35f, y + .09f, z - .075f}},
              .038);
  }
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
