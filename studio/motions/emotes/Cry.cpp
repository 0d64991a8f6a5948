/*
 * Rubs the eyes with both fists while the body shakes with sobs, then rests.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote cry("cry", [] {
  // One number drives the whole sob: at .012 the right fist is .012 up and out, the left as much
  // down and in, the back bends 9.8 and the head turns 6.
  const auto sobbing = [](float rub) {
    const auto fist = [](float by) {
      return Reach{{.135f + by, 1.035f + by, .2}, {-.45, 1, .25}, {-.3, 0, 1}, Fist, {1, -1, .2}};
    };
    return Standing()
        .Move({0, -.02f - rub * .6f, 0})
        .Bend({8 + rub * 150, 0, 0})
        .Look({5, rub * 500, 0})
        .Right(fist(rub))
        .Left(fist(-rub))
        .Feet({{.015, 0, 0}, {0, -10, 0}})
        .Face({.Tears = 1, .Sad = 1});
  };
  return Take()
      .To(.45, sobbing(0))
      .Poster()
      .Event("PlaySe:Sad")
      .Swing(5, .2, sobbing(.012), sobbing(-.012))
      .Rest(.55);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
