/*
 * Holds a heart cushion close to the chest, then gives it forward with a wink and a foot kicked up
 * behind.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote heart(
    "heart",
    [] {
      // Only the distance ahead changes, from .17 to .25, so both hands keep the same grip and the
      // same gap around the cushion.
      const auto hands = [](float ahead) {
        return Reach{{.095, .83, ahead}, {.12, 1, .15}, In, {.2, .15, .15, .15}, {1, -.6, 0}};
      };
      const Pose close =
          Standing().Move({0, -.025, 0}).Look({6, 0, 0}).Arms(hands(.17)).Face(Content);
      const Pose given = Standing()
                             .Move({.04, -.008, .01})
                             .Bend({4, 0, 7})
                             .Look({-3, 0, 9})
                             .Arms(hands(.25))
                             .LeftFoot({{.03, .15, -.19}, {70, 0, 0}})
                             .Face(Winking);
      // The sound comes at .4 + .2 + .3 = .9 seconds, when the arms are out.
      return Take()
          .To(.4, close)
          .Hold(.2)
          .To(.3, given)
          .Event("PlaySe:Heart")
          .Hold(1.3)
          .Poster()
          .Rest(.45);
    },
    {.Prop = "emote/heart_cushion"});

}  // namespace
}  // namespace Zorvan::Studio::Acting
