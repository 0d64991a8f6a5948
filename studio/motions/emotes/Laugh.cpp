/*
 * Shakes with laughter twice, first leaning back and then bent forward, with the hands kept on the
 * belly.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Holds its belly, throws the head back, then doubles up.
const Emote laugh("laugh", [] {
  const Pose holding =
      Standing().Arms({{.11, .76, .135}, {-1, -.1, .2}, Back, Open, {1, -.2, 0}}).Face(Beaming);
  // The head follows the back: a bend of 24 gives a look of 9.4, and -13 gives -12.8. The hips
  // move a little against the bend.
  const auto shaking = [&](float bend, float drop) {
    return holding.Move({0, -drop, -bend * .001f}).Bend({bend, 0, 0}).Look({bend * .6f - 5, 0, 6});
  };
  return Take()
      .To(.3, shaking(-13, .004))
      .Poster()
      .Event("PlaySe:Laugh")
      .Swing(3, .11, shaking(-8, .02), shaking(-14, .004))
      .To(.3, shaking(24, .035))
      .Swing(3, .11, shaking(19, .02), shaking(25, .04))
      .Rest(.5);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
