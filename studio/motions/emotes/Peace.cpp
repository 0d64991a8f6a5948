/*
 * Shows a victory sign beside the tilted head, with the other hand on the hip, and holds it long.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote peace("peace", [] {
  const Pose posing = Standing()
                          .Move({-.025, -.01, 0})
                          .Turn({0, 0, -4})
                          .Bend({4, 0, -2})
                          .Look({0, 0, -9})
                          .Right({{.23, 1.02, .21}, {.15, 1, 0}, Forward, Victory})
                          .Left(OnHip)
                          .Face(Winking);
  // After the sound the head tips a little further, from -9 to -12, before the hold of four
  // seconds.
  return Take()
      .To(.35, posing)
      .Event("PlaySe:Idea")
      .To(.15, posing.Look({0, 0, -12}))
      .Hold(4)
      .Poster()
      .Rest(.45);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
