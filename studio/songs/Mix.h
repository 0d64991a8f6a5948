#pragma once

#include <string>
#include <vector>

#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// A finished recording, to sing over.
Stereo Decoded(const std::string& file);
std::string EncodeStereo(const Stereo& wave, float quality);

struct VoicePlace {
  float AboveBand = 1;  // in dB
  float Side = 0;       // from -1, left, to 1
  float RoomSeconds = 1.4f, Echo = 0.22f;
};
// Lays a voice at 48 kHz over a band of this loudness.
void AddVoice(Stereo& mix, double loudnessOfBand, const std::vector<float>& voice,
              const VoicePlace& place = {});

}  // namespace Zorvan::Studio::Band
