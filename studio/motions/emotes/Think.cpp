#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// A hand at the chin and the eyes on the ceiling, until the idea comes.
const Emote think("think", [] {
  const Pose pondering =
      Standing()
          .Right({{.075, .955, .175}, {-.3, 1, 0}, {-.5, 0, -1}, Pointing, {.2, -1, .4}})
          .Left({{.02, .8, .15}, {-1, .1, 0}, Down, Loose, {1, -.6, .3}})
          .Face({.Sad = .35, .LookUp = 1});
  const Pose idea = Standing()
                        .Look({-5, 0, 0})
                        .Right({{.28, 1.05, .15}, Up, {-.3, 0, 1}, Pointing})
                        .Face({.Surprise = .6, .Laugh = .4});
  return Take()
      .To(.45, pondering.Look({-2, -8, -12}))
      .Poster()
      .Hold(.5)
      .To(.6, pondering.Look({-4, 8, 9}))
      .Hold(.5)
      .To(.22, idea)
      .Event("PlaySe:Idea")
      .Hold(.5)
      .Rest(.4);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
