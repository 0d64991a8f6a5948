#pragma once

#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// Two voices that drift around the pitch, one on either side.
void Ensemble(Stereo& wave, float depth);
// An amplifier that is turned up too far.
void Overdrive(Stereo& wave, float gain);
// Leaves of `wave` what a room that rings for `seconds` gives back.
void Room(Stereo& wave, float seconds);

}  // namespace Zorvan::Studio::Band
