/*
 * Crouches, leaps, and lands in the same crouch. The body goes through stretched both on the way
 * up and on the way down.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote jump(
    "jump",
    [] {
      // Leaves the arms open, since take-off swings them behind the body and landing brings them
      // in front.
      const Pose crouch =
          Standing().Move({0, -.15, -.05}).Turn({18, 0, 0}).Bend({12, 0, 0}).Look({-18, 0, 0});
      const Pose stretched = Standing()
                                 .Move({0, .1, 0})
                                 .Arms({{.34, 1.02, .18}, {}, Forward, Open})
                                 .Feet({{0, .105, 0}, {45, 5, 0}})
                                 .Face(Bright);
      const Pose flying = stretched.Move({0, .33, 0})
                              .Bend({-8, 0, 0})
                              .Look({-6, 0, 0})
                              .Arms({{.35, 1.17, .06}, {}, Forward, Open})
                              .Feet({{.06, .52, -.2}, {75, -10, 0}})
                              .Face(Beaming);
      // The sound plays at the end of the crouch, as the feet are about to leave. Going up takes
      // .14 + .22 seconds and coming down .22 + .13, so the flight looks even.
      return Take()
          .To(.3, crouch.Arms({{.21, .7, -.14}, {}, In, Fist, {.3, .2, -1}}))
          .Event("PlaySe:Jump")
          .To(.14, stretched)
          .To(.22, flying)
          .Poster()
          .To(.22, stretched)
          .To(.13, crouch.Arms({{.28, .8, .17}, {}, Down}).Face(Content))
          .Rest(.4);
    },
    {.ShowsLegs = true});

}  // namespace
}  // namespace Zorvan::Studio::Acting
