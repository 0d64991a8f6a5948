/*
 * Bows from the hips with the hands flat on the thighs, and comes up with a glad face.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

const Emote bow(
    "bow",
    [] {
      const Pose upright =
          Standing().Arms({{.1, .69, .125}, {-.7, -1, .1}, Back, Flat, {1, 0, -.3}});
      // The hands slide down the thighs.
      const Pose low =
          upright.Move({0, -.008, -.05})
              .Turn({26, 0, 0})
              .Bend({18, 0, 0})
              .Look({6, 0, 0})
              .Arms({{.1, .735, .22}, {-.7, -.68, .73}, {0, -.7, -.72}, Flat, {1, 0, -.3}});
      // The sound starts at .3 seconds, as the body begins to go down. The picture is taken after
      // the hold, while the bow is still at its lowest.
      return Take()
          .To(.3, upright)
          .Event("PlaySe:Bow")
          .To(.45, low.Face(Calm))
          .Hold(.55)
          .Poster()
          .To(.5, upright.Face(Glad))
          .Rest(.3);
    },
    {.ShowsLegs = true, .Turn = 55});

}  // namespace
}  // namespace Zorvan::Studio::Acting
