#include "engine/audio/Limiter.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioMixer.h"

namespace Zorvan {

namespace {

// Down to about a third in this time; quicker would tremble with every deep note.
constexpr float ReleaseSeconds = 0.25f;

}  // namespace

void Limiter::Run(std::span<float> samples) {
  static const float release = std::exp(-1 / (ReleaseSeconds * AudioMixer::Rate));
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    // A damaged sound may hold anything; one infinite peak would never end.
    for (float* sample : {&samples[i], &samples[i + 1]}) {
      if (!std::isfinite(*sample)) *sample = 0;
    }
    const float now = std::max(std::abs(samples[i]), std::abs(samples[i + 1]));
    _peak = std::max(now, _peak * release);
    if (_peak <= Ceiling) continue;
    samples[i] *= Ceiling / _peak;
    samples[i + 1] *= Ceiling / _peak;
  }
}

}  // namespace Zorvan
