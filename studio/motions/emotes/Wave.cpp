/*
 * Waves the raised right hand by tilting it between two poses, while the body leans.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote wave("wave", [] {
  const Pose leaning =
      Standing().Move({-.015, -.006, 0}).Bend({0, 0, 7}).Look({-3, 0, 7}).Face(Bright);
  const Pose in = leaning.Right({{.3, 1.12, .12}, {-.05, 1, 0}, Forward, Open});
  const Pose out = leaning.Right({{.385, 1.07, .1}, {1, .9, 0}, Forward, Open});
  // The swing ends on in, so one more move to out is made for the picture.
  return Take()
      .To(.35, in)
      .Event("PlaySe:Note")
      .Swing(2, .2, out, in)
      .To(.2, out)
      .Poster()
      .To(.2, in)
      .Rest(.45);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
