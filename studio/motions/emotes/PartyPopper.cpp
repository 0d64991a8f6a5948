/*
 * Plays a party popper in three parts that meet in shared poses: Ready joins the first to the
 * second, and Popped the second to the third. Only the last goes back to rest, so the first two
 * leave the body waiting.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Three steps, each beginning where the one before it ends: take aim, pull, and take a bow.
constexpr Reach Aiming{{.1, .93, .26}, {-.1, -.6, 1}, In, Holding};

Pose Ready() {
  return Standing()
      .Bend({-4, 0, 0})
      .Look({0, -10, 8})
      .Right(Aiming)
      .Left({{.03, .82, .18}, {-1, .2, .6}, Back, Fist})
      .Face({.Wink = 1, .Smile = 1});
}

Pose Popped() {
  return Standing()
      .Bend({-8, 0, 4})
      .Look({-8, 0, 0})
      .Right({{.27, 1.05, .24}, {.2, -.3, 1}, In, Holding})
      .Left({{.28, .76, .02}, {}, In, Fist})
      .Face(Beaming);
}

const Emote ready("popper", [] { return Take().To(.5, Ready()).Poster().Hold(.2); },
                  {.Prop = "emote/popper"});

const Emote pop("popper_pop",
                [] {
                  // The crack comes after the short squeeze down and before the arms fly apart, at
                  // .2 seconds.
                  return Take(Ready())
                      .To(.2, Ready().Move({0, -.04, 0}).Face({.Squeeze = 1}))
                      .Event("PlayCracker01Se")
                      .To(.12, Popped())
                      .Hold(.8)
                      .Poster();
                },
                {.Prop = "emote/popper"});

// A Motion without a prop of its own, unlike the two Emotes before it. The right arm stays as
// Popped left it, while the left one opens wide.
const Motion tada("popper_tada", [] {
  const Pose wide = Popped().Bend({6, 0, -5}).Look({0, 0, -8}).Left({{.38, .9, .1}, {}, Up, Open});
  return Take(Popped()).To(.35, wide.Face(Winking)).Hold(.6).Rest(.5);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
