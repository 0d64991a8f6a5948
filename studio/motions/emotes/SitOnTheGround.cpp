/*
 * Sits with the hips low and the body leaning back, and goes on wagging until something else ends
 * it.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Leans back on its hands, legs stretched out, and wags its feet.
const Emote sitOnTheGround(
    "ground",
    [] {
      // The wag is added to one foot and taken from the other: 12 gives 20 and -4, so both tips
      // swing the same way.
      const auto resting = [](float wag) {
        return Standing()
            .Move({0, -.545, -.14})
            .Turn({-32, 0, 0})
            .Bend({14, 0, 0})
            .Look({10, 0, wag * .4f})
            .Arms({{.22, .69, -.13}, {1, 0, -.3}, {0, -1, .3}, Open, {.3, 0, -1}})
            .RightFoot({{.03, 0, .37}, {-58, 8 + wag, 0}})
            .LeftFoot({{.03, 0, .37}, {-58, 8 - wag, 0}})
            .Face(Glad);
      };
      return Take(resting(0))
          .To(.7, resting(12))
          .Poster()
          .To(1.4, resting(-12))
          .Loop(.7)
          .Blink(1.5);
    },
    {.ShowsLegs = true, .Turn = 40});

}  // namespace
}  // namespace Zorvan::Studio::Acting
