/*
 * Dances a round that begins and ends in the clap, with the arms swept to one side and then to the
 * other. The second side is the first one mirrored, so a change to aside changes both.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// The festival dance: both hands up to one side, to the other, and a clap.
const Emote ring(
    "ring",
    [] {
      const Pose clap = Standing()
                            .Move({0, -.045, 0})
                            .Bend({6, 0, 0})
                            .Arms({{.024, .87, .21}, {0, 1, .7}, In, Flat})
                            .Face(Content);
      const Pose apart = Standing().Arms({{.2, .86, .19}, {.4, .6, 1}, In, Flat}).Face(Glad);
      const Pose aside = Standing()
                             .Move({-.035, -.03, 0})
                             .Turn({0, 14, 0})
                             .Bend({0, 12, 6})
                             .Look({-8, 6, 4})
                             .Right({{.34, 1.12, .13}, {.2, 1, -.3}, Forward, Flat})
                             .Left({{-.02, .97, .23}, {-.8, 1, 0}, Forward, Flat, {1, -1, .6}})
                             .RightFoot({{.06, .02, .15}, {-28, 24, 0}})
                             .Face(Bright);
      // A round takes 2.25 seconds. The beat is set right after the move into clap, at 1.85, and
      // has to stay behind it to sound when the hands meet. Passing through apart opens the hands
      // between the sides and after the clap.
      return Take(clap)
          .To(.45, aside)
          .Hold(.15)
          .Poster()
          .To(.35, apart)
          .To(.35, aside.Mirrored())
          .Hold(.15)
          .To(.4, clap)
          .Event("PlaySe:Beat")
          .To(.2, apart)
          .Loop(.2);
    },
    {.ShowsLegs = true});

}  // namespace
}  // namespace Zorvan::Studio::Acting
