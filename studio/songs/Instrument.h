#pragma once

#include <functional>
#include <string>
#include <vector>

#include "studio/songs/Biquad.h"
#include "studio/songs/Tone.h"

namespace Zorvan::Studio::Band {

// What a player may hold in their hands, and how it comes out of the mixing desk.
struct Instrument {
  std::function<void(Stereo& out, const Tone& tone, NoiseDice& dice)> Play;
  std::vector<Biquad> Colour = {};
  float Width = 0;  // of an ensemble effect, from 0 to 1
  float Drive = 0;  // of an overdriven amplifier

  // Throws for one that does not exist.
  static const Instrument& Named(const std::string& name);
};

}  // namespace Zorvan::Studio::Band
