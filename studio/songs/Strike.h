#pragma once

#include <span>

#include "studio/songs/Tone.h"

namespace Zorvan::Studio::Band {

// Something that is struck and rings in many modes: bars, bells, a piano's strings.
struct Mode {
  float Ratio, Level, Ring;  // over the pitch; seconds until it has died away at 440 Hz
};
struct StruckBody {
  std::span<const Mode> Modes;
  float Stiffness = 0;    // how far the upper modes are stretched
  float Hardness = 0.5f;  // how much of the upper modes a soft blow leaves, from 0 to 1
  float Damped = 0.2f;    // seconds until it is silent once it is let go
  float Knock = 0;        // how loud the hammer itself is
  float Tremble = 0;      // how far a motor swings the loudness
};
void Strike(Stereo& out, const Tone& tone, const StruckBody& body, NoiseDice& dice);

extern const StruckBody Piano, Vibraphone, Marimba, MusicBox, Celesta, Kalimba;

void ElectricPiano(Stereo& out, const Tone& tone);

}  // namespace Zorvan::Studio::Band
