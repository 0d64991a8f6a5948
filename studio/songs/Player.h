#pragma once

#include "studio/songs/Song.h"
#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// Seconds that a song rings on after its last bar, unless it is a loop.
constexpr double Ringing = 2.5;

// The whole band plays the song; with `withMelody` the lead plays what is sung.
Stereo Perform(const Song& song, bool withMelody = false);

}  // namespace Zorvan::Studio::Band
