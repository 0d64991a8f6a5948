/*
 * Stamps the right foot three times with the fists down, then stands a moment and goes back to
 * rest.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

// Stiff arms, fists, and a stamping foot.
const Emote angry("angry", [] {
  const Pose cross = Standing()
                         .Move({0, -.015, 0})
                         .Bend({11, 0, 0})
                         .Look({-5, 0, 0})
                         .Arms({{.27, .68, -.04}, {1, -.5, 0}, Down, Fist, Back})
                         .Face({.Angry = 1});
  // Built on cross, so the face stays angry while the arms and the foot go up.
  const Pose raised = cross.Move({-.03, -.005, 0})
                          .Bend({5, 0, 5})
                          .Arms({{.25, .96, .15}, Up, In, Fist})
                          .RightFoot({{.04, .13, .08}, {-8, 14, 0}});
  // Each sound comes right after a move that ends in cross, so it falls when the foot is down
  // again, the first at .35 + .12 = .47 seconds.
  return Take()
      .To(.35, raised)
      .Poster()
      .To(.12, cross)
      .Event("PlaySe:Stamp")
      .Swing(1, .17, raised, cross)
      .Event("PlaySe:Stamp")
      .Swing(1, .17, raised, cross)
      .Event("PlaySe:Stamp")
      .Hold(.5)
      .Rest(.45);
});

}  // namespace
}  // namespace Zorvan::Studio::Acting
