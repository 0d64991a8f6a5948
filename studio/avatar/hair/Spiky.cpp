#include "studio/avatar/kit/Hairdo.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

const Hairstyle style("spiky", [](Tailor& t) {
  Hairdo hair(t);
  hair.Fringe({.End = 74, .Sides = 108, .Sweep = -6});
  hair.Back({.End = 120, .Tuck = .45, .Flick = .04}, 86);
  for (int a = 50; a < 330; a += 37) hair.Lock(a - 20, a, .052, {84 + 14 * Scatter(a), 0, .07});
  for (const float x : {-.1, -.035, .03, .095}) {
    const float y = .175f - 4 * x * x, z = .05f * Scatter(x);
    hair.Tuft({{x * .6f, y - .04f, z + .07f},
               {x, y + .03f, z + .05f},
               {x * 1.3f + .02f, y + .065f, z},
               {x * 1.4f + .04f, y + .1f, z - .04f}},
              .04);
  }
  hair.CastShadow();
});

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
