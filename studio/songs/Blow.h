#pragma once

#include "studio/songs/Tone.h"

namespace Zorvan::Studio::Band {

// Saws under a filter: whatever is bowed, blown or sung, and synthesisers.
struct Reed {
  int Saws;               // four stand wide, fewer in one place
  float Detune;           // of the outermost, in cents
  float Attack, Release;  // in seconds
  float Bright, Dark;     // the filter in multiples of the pitch: at the attack, and later
  float Settle;           // seconds between those
  float Vibrato = 0;      // in cents; it sets in after a third of a second
  float Scoop = 0;        // cents below the pitch at which it begins
  float Breath = 0;
  float Hollow = 0;  // from 0, a saw, to 1, a square
  float Fade = 0;    // seconds in which a held note dies away; 0: never
};
void Blow(Stereo& out, const Tone& tone, const Reed& reed, NoiseDice& dice);

}  // namespace Zorvan::Studio::Band
