/*
 * Builds three backgrounds as loops, each from two washes with bubbles, birds or crickets on top,
 * then echoes and writes them. The random values come from `work.Roll` in the order of the calls,
 * so another draw in between shifts those that follow.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Wash.h"

namespace Zorvan::Studio {
namespace {

void AddBirds(Track& track, Dice& roll, int calls) {
  for (int call = 0; call < calls; ++call) {
    const float pitch = roll(2600, 4200), side = roll(-1, 1), level = roll(0.1f, 0.3f);
    float at = roll(0, track.Seconds());
    // The chirps of a call start at least 0.1 s apart, longer than the 0.08 given to each glide,
    // so they stay separate.
    for (int chirp = static_cast<int>(roll(2, 6)); chirp > 0; --chirp, at += roll(0.1f, 0.17f)) {
      track.Add(at, Glide(pitch, pitch * roll(0.7f, 1.4f), 0.08f), level, side);
    }
  }
}

const Commission breeze("sound/ambient/breeze", [](Work& work) {
  Track track = Track::Loop(30);
  AddWash(track, work.Roll, 380, 9, 0.4f);
  AddWash(track, work.Roll, 2400, 6, 0.05f);
  AddBirds(track, work.Roll, 9);
  track.Echo(0.3f, 0.5f).Write(work, "Basics/ambient/breeze.ogg", 0.25f);
});

const Commission river("sound/ambient/river", [](Work& work) {
  Track track = Track::Loop(24);
  AddWash(track, work.Roll, 700, 3, 0.3f);
  AddWash(track, work.Roll, 2600, 2, 0.1f);
  AddBubbles(track, work.Roll, 900, 400, 1700);
  AddBirds(track, work.Roll, 3);
  track.Echo(0.2f, 0.3f).Write(work, "Minamo/ambient/river.ogg", 0.25f);
});

const Commission crickets("sound/ambient/crickets", [](Work& work) {
  Track track = Track::Loop(24);
  AddWash(track, work.Roll, 260, 9, 0.25f);
  for (const float side : {-0.8f, 0.1f, 0.7f}) {
    const float pitch = work.Roll(3900, 4700);
    // Four pulses of 0.03 at steps of 0.035 take 0.135 s. Starting before 23.5 therefore keeps
    // each group inside the 24 seconds of the loop.
    for (float at = work.Roll(0, 1); at < 23.5f; at += work.Roll(0.6f, 1.3f)) {
      for (int i = 0; i < 4; ++i)
        track.Add(at + i * 0.035f, Glide(pitch, pitch, 0.03f), 0.09f, side);
    }
  }
  track.Echo(0.5f, 0.6f).Write(work, "Hoshimi/ambient/crickets.ogg", 0.16f);
});

}  // namespace
}  // namespace Zorvan::Studio
