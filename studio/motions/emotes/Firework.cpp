/*
 * Aims a tube, lets it off and looks up after the shot, with the tube in the right hand all the
 * time.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Holds the tube at arm's length, is shaken by the shot, and watches it rise.
const Emote firework(
    "firework",
    [] {
      const auto tube = [](float height) {
        return Reach{{.3, height, .2}, {.4, -.2, 1}, {-1, .1, .4}, Holding};
      };
      const Pose aiming =
          Standing().Bend({-3, 0, 5}).Look({-8, 18, 4}).Right(tube(1.05)).Face(Glad);
      // The hand drops from 1.05 to .96 in a tenth of a second, which makes the kick; the sound
      // follows at .5 + .4 + .1 = 1 second.
      const Pose shot =
          aiming.Move({0, -.05, -.02}).Right(tube(.96)).Face({.Squeeze = 1, .Laugh = .4});
      // Comes from aiming and not from shot, so the tube goes back up to 1.05.
      const Pose watching = aiming.Bend({-8, 0, 3})
                                .Look({-16, 8, 0})
                                .Left({{.33, 1.1, .1}, {}, Forward, Open})
                                .Face(Bright);
      return Take()
          .To(.5, aiming)
          .Hold(.4)
          .To(.1, shot)
          .Event("PlaySe:Firework")
          .To(.5, watching)
          .Hold(1.2)
          .Poster()
          .Rest(.5);
    },
    {.Prop = "emote/firework_tube"});

}  // namespace
}  // namespace Zorvan::Studio::Acting
