/*
 * Draws the right fist in, then pushes it out with the thumb up and a wink.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote thumbsUp("thumbs_up", [] {
  const Pose proud = Standing().Left(OnHip).Face(Glad);
  const Pose given = proud.Bend({2, -10, 0})
                         .Look({0, 10, 7})
                         .Right({{.25, .96, .26}, {-.7, 0, 1}, {-1, 0, -.7}, ThumbUp})
                         .Face(Winking);
  // The push takes only .18 seconds after the slower .3, and the sound comes as it ends.
  return Take()
      .To(.3, proud.Right({{.2, .87, .14}, Forward, In, Fist}))
      .To(.18, given)
      .Event("PlaySe:Yes")
      .Hold(1.2)
      .Poster()
      .Rest(.45);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
