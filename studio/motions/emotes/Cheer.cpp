/*
 * Bounces between a low and a high pose with a light stick in the right hand and a fist at the
 * left, round and round.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote cheer(
    "cheer",
    [] {
      const Pose eager = Standing().Left({{.15, .87, .17}, {-.2, 1, .4}, In, Fist}).Face(Bright);
      const Pose low = eager.Move({0, -.04, 0})
                           .Bend({6, 0, 0})
                           .Right({{.25, .93, .17}, {0, .35, 1}, In, Holding});
      // Takes the left arm from eager, so only the stick goes up, as the heels leave the ground.
      const Pose high = eager.Move({-.01, .025, 0})
                            .Bend({-3, 0, 7})
                            .Look({-8, 0, 5})
                            .Right({{.33, 1.14, .16}, {.3, .35, 1}, {-1, .3, .2}, Holding})
                            .Feet({{.01, .035, .02}, {20, 7, 0}})
                            .Face(Beaming);
      // Begins in low and has no Rest; a round takes .26 + .3 = .56 seconds.
      return Take(low).OpenWith("PlaySe:Cheer").To(.26, high).Poster().Loop(.3);
    },
    {.Prop = "emote/light_stick"});

}  // namespace
}  // namespace Zorvan::Studio::Acting
