#pragma once

#include "studio/frame/Dice.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {

// Breaths that overlap, so that the noise never stops and never repeats itself.
inline void AddWash(Track& track, Dice& roll, float hertz, float seconds, float level) {
  for (float at = 0; at < track.Seconds(); at += seconds / 3) {
    const Sound breath = Noise(hertz * roll(0.7f, 1.3f), hertz * roll(0.7f, 1.3f), seconds, Swell,
                               static_cast<int>(roll(0, 1e6f)));
    track.Add(at, breath, level * roll(0.6f, 1), roll(-0.8f, 0.8f));
  }
}

// Drops into water: the smaller, the higher and the shorter.
inline void AddBubbles(Track& track, Dice& roll, int count, float lowest, float highest) {
  for (int bubble = 0; bubble < count; ++bubble) {
    const float pitch = roll(lowest, highest);
    track.Add(roll(0, track.Seconds()), Glide(pitch, pitch * 1.7f, 40 / pitch), roll(0.03f, 0.2f),
              roll(-1, 1));
  }
}

}  // namespace Zorvan::Studio
