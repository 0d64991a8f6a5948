#pragma once

#include <span>

namespace Zorvan {

// Keeps everybody's speech within one range of loudness, whatever their microphone: slowly, so that
// a shout stays a shout, and never raises what is only background. Music is only kept from being
// louder than songs are.
class VoiceLevel {
 public:
  // A frame of some milliseconds.
  void Run(std::span<float> samples, bool isMusic = false);

 private:
  float _gain = 1;
};

}  // namespace Zorvan
