#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote clap("clap", [] {
  const Pose glad = Standing().Look({-3, 0, 5}).Face(Beaming);
  const Pose apart = glad.Arms({{.115, .87, .2}, {.2, 1, .7}, In, Open});
  const Pose together = glad.Move({0, -.012, 0}).Arms({{.024, .87, .21}, {0, 1, .7}, In, Flat});
  // On a still picture open hands hold something, and closed ones pray.
  const Pose meeting = glad.Right({{.06, .93, .21}, {-.5, 1, .5}, In, Open})
                           .Left({{.05, .87, .22}, {-.1, 1, .9}, In, Open});
  return Take()
      .To(.2, meeting)
      .Poster()
      .To(.1, apart)
      .Event("PlaySe:Clap")
      .Swing(6, .13, together, apart)
      .Rest(.4);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
