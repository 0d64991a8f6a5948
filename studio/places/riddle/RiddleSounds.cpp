// What is heard from one spot of the rooms with a riddle, and is a clue as well.
#include "studio/frame/Work.h"
#include "studio/sounds/Wash.h"

namespace Zorvan::Studio {
namespace {

// Somebody small sleeps.
const Commission breath("sound/field/small_breath", [](Work& work) {
  Track track = Track::Loop(12);
  for (float at = 0; at < 11; at += 2.4f) {
    const int seed = work.Roll.Below(1000);
    track.Add(at, Noise(900, 1500, .9f, Swell, seed), .5f);
    track.Add(at + 1.1f, Noise(1100, 600, 1.1f, Swell, seed + 1), .7f);
  }
  track.Add(7.5f, Glide(640, 760, .16f), .12f);
  track.Echo(.12f, .2f).Write(work, "RiddleAttic/field/small_breath.ogg", .1f);
});

const Commission pump("sound/field/air_pump", [](Work& work) {
  Track track = Track::Loop(10);
  AddWash(track, work.Roll, 120, 2, .14f);
  AddBubbles(track, work.Roll, 900, 350, 1500);
  track.Echo(.3f, .3f).Write(work, "RiddleCabin/field/air_pump.ogg", .16f);
});

}  // namespace
}  // namespace Zorvan::Studio
