#pragma once

#include <span>

namespace Zorvan {

class FloatFile;

// Recordings of all singers are equally loud, whatever their microphones and volumes.
class ArchiveLoudness {
 public:
  // Like the city's songs, in LUFS.
  static constexpr float Target = -16;

  // Brings a stereo mix at the rate of the sound output there. Peaks that would clip are turned
  // down for a moment; silence stays silent.
  static void Adjust(FloatFile& mix);
  // Integrated (ITU-R BS.1770), of stereo samples; -70 for silence.
  static float Measure(std::span<const float> samples);
};

}  // namespace Zorvan
