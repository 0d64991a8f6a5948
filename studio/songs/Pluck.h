#pragma once

#include "studio/songs/Tone.h"

namespace Zorvan::Studio::Band {

// A plucked string: a burst that goes round in a loop as long as its period.
struct PluckedString {
  float Ring;            // seconds until it is silent, if it is left alone
  float Softness;        // how fast the overtones die, from 0 to 0.5
  float Pick;            // how hard the pick is, from 0 to 1
  float Place;           // where it is plucked, as a part of its length
  float Damped = 0.22f;  // seconds until it is silent once it is let go
};
void Pluck(Stereo& out, const Tone& tone, const PluckedString& string, NoiseDice& dice);

}  // namespace Zorvan::Studio::Band
