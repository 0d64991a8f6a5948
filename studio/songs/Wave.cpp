/*
 * Mixes and scales recordings in place; `Add` needs an `other` that is at least as long.
 */
#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

void Stereo::Add(const Stereo& other, float gain) {
  for (std::size_t i = 0; i < Size(); ++i) {
    Left[i] += other.Left[i] * gain;
    Right[i] += other.Right[i] * gain;
  }
}

void Stereo::Scale(float gain) {
  for (float& sample : Left) sample *= gain;
  for (float& sample : Right) sample *= gain;
}

}  // namespace Zorvan::Studio::Band
