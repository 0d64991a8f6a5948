/*
 * Sings in two ways, a slow one that sways from side to side and a lively one that bounces and
 * lifts the feet. Both keep the microphone at the mouth with the right hand, and tell their story
 * with the left. Both loop without a Rest.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// What a singer does on a stage for as long as the song lasts. The mouth is left to the lip sync.
constexpr const char* Microphone = "emote/hand_microphone";

// Set once in the pose that the others are built on; those change only the left arm, so the
// microphone stays in place.
Reach AtTheMouth() {
  return {{.082, .955, .2}, {-1, .1, .25}, {0, -.62, -.78}, Holding, {.9, -1, .1}};
}

Reach Offering(float far) {
  return {{.18f + far, .8f + far, .2}, {.4f + far * 2, .25, 1}, {-.2, 1, .1}, Open};
}

const Emote sing(
    "sing",
    [] {
      const Reach atHeart{{.035, .84, .17}, {-1, .35, .1}, {0, 0, -1}, Flat, {1, -.7, 0}};
      const Pose begin =
          Standing().Right(AtTheMouth()).Left(atHeart).Look({4, 0, 0}).Face({.Smile = .4});
      const Pose toLeft = begin.Move({-.022, -.012, 0}).Bend({1, -5, 4}).Look({-3, -6, 6});
      const Pose toRight = begin.Move({.022, -.012, 0}).Bend({1, 5, -4}).Look({-3, 6, -6});
      // Begins with the hand on the heart and the eyes nearly closed, then opens up. Four moves of
      // 1.1 make a round of 4.4 seconds.
      return Take(toLeft.Left(atHeart).Face({.Blink = .9, .Smile = .5}))
          .To(1.1, toRight.Left(Offering(.02)))
          .To(1.1, toLeft.Left(Offering(.1)).Look({-9, -8, 5}))
          .Poster()
          .To(1.1, toRight.Left(Offering(.07)).Face({.SmilingEyes = .8, .Smile = .6}))
          .Loop(1.1);
    },
    {.Prop = Microphone, .Turn = -22});

const Emote singAlong(
    "sing_lively",
    [] {
      const Pose low = Standing()
                           .Right(AtTheMouth())
                           .Move({0, -.045, 0})
                           .Bend({7, 0, 0})
                           .Look({-3, 0, 0})
                           .Left({{.17, .88, .16}, {-.1, 1, .4}, In, Fist})
                           .Face(Glad);
      const Pose high = low.Move({-.03, .012, 0})
                            .Bend({-3, -6, 4})
                            .Look({-7, -5, 7})
                            .Left({{.32, 1.1, .12}, {.3, 1, .1}, Forward, Open})
                            .RightFoot({{.02, .05, -.03}, {22, 8, 0}})
                            .Face(Content);
      // Written out and not mirrored from high, since mirroring would take the microphone to the
      // other hand.
      const Pose other = low.Move({.03, .012, 0})
                             .Bend({-3, 6, -4})
                             .Look({-5, 6, -7})
                             .Left({{.27, .95, .24}, {.25, .2, 1}, In, Pointing})
                             .LeftFoot({{.02, .05, -.03}, {22, 8, 0}});
      return Take(low).To(.28, high).Poster().To(.28, low).To(.28, other).Loop(.28);
    },
    {.ShowsLegs = true, .Prop = Microphone});

}  // namespace
}  // namespace Zorvan::Studio::Acting
