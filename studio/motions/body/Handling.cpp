/*
 * Moves the arms and head for carrying, touching and reading. What is carried loops, while a touch
 * goes out to a given height and comes back to rest. The reading motions share one pose, so that
 * start, loop and end join without a jump.
 */
#include "studio/motions/kit/Motion.h"

namespace Zorvan::Studio::Acting {
namespace {

Take Carrying(const Pose& pose) {
  return Take(pose).Loop(1);
}

const Motion lantern("lantern", [] {
  return Carrying(Standing().Left({{.2, .8, .16}, {.25, 0, 1}, {-1, 0, .25}, Holding}));
});
const Motion fan("fan", [] {
  const auto fanning = [](float tilt) {
    return Standing().Right({{.2, .82, .17}, {-.3, -.25, 1}, {-1, tilt, -.3}, Holding});
  };
  return Take(fanning(.1)).To(.5, fanning(-.25)).Loop(.5);
});

// A taste now and then.
const Motion moonIce("moon_ice", [] {
  const Pose holding = Standing().Right({{.16, .8, .24}, {-.3, .1, 1}, {-1, 0, -.3}, Holding});
  const Pose tasting = Standing().Right({{.1, .9, .25}, {-.5, .15, 1}, {-1, 0, -.5}, Holding});
  return Take(holding).Hold(5).To(.5, tasting).Hold(.4).Loop(.5);
});

Pose Touching(float height) {
  return Standing()
      .Move({0, -.008, .02})
      .Bend({7, -14, 0})
      .Look({-4, 12, 0})
      .Right({{.17, height, .31}, {0, .5, 1}, Down});
}

const Motion reach("reach", [] { return Take().To(.35, Touching(.95)).Hold(.15).Rest(.4); });

// The lamp goes on or off after 2.7 seconds, and the window moves within the first.
const Motion switchLamp("switch_lamp", [] {
  // The hand arrives after .6 + .4 + .6 + .3 + .7 = 2.6 seconds, and the hold of .5 keeps it there
  // past 2.7; a change to one of these times moves the touch away from the lamp's change.
  Take search = Take().To(.6, Standing().Look({16, -14, 6})).Hold(.4);
  return search.To(.6, Standing().Look({16, 12, -6})).Hold(.3).To(.7, Touching(.95)).Hold(.5).Rest(.5);
});
const Motion slideWindow("slide_window", [] { return Take().To(.6, Touching(1)).Hold(.7).Rest(.4); });

Pose Reading(float line = 0) {
  return Standing().Look({17, line, 0}).Arms({{.09, .84, .19}, {-.1, .5, 1}, {-.6, 1, -.4}, Flat});
}

// Has no Rest, since it must end in the pose from which readLoop and readEnd begin.
const Motion readStart("read_start",
                       [] { return Take().To(.45, Touching(1.03)).Hold(.15).To(.5, Reading()); });
const Motion readLoop("read_loop", [] {
  // The head goes from 7 to -7 in half the time of the other moves, like eyes that jump to the
  // next line.
  return Take(Reading()).To(.8, Reading(7)).To(.4, Reading(-7)).Loop(.8).Blink(1);
});
const Motion readEnd("read_end",
                     [] { return Take(Reading()).To(.45, Touching(1.03)).Hold(.1).Rest(.4); });

}  // namespace
}  // namespace Zorvan::Studio::Acting
