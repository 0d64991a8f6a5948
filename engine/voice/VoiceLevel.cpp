#include "engine/voice/VoiceLevel.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Zorvan {

namespace {

// Root mean squares: between -26 and -13 dB speech stays as it is. Below the last it may be a
// pause.
constexpr float Quietest = 0.05f, Loudest = 0.22f, Pause = 0.006f;
// Above the loudest, at once: somebody could begin to speak anew again and again.
constexpr float Shout = 1.4f;
// Of the way to the wanted gain in each frame; down is more urgent than up.
constexpr float Down = 0.12f, Up = 0.01f;

}  // namespace

void VoiceLevel::Run(std::span<float> samples, bool isMusic) {
  const float power = std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.f);
  const float loudness =
      std::sqrt(power / static_cast<float>(std::max<std::size_t>(samples.size(), 1)));
  float from = _gain;
  if (loudness > Pause) {
    const float wanted = std::clamp(loudness, isMusic ? 0 : Quietest, Loudest) / loudness;
    from = std::min(from, Shout * Loudest / loudness);
    _gain = from + (wanted - from) * (wanted < from ? Down : Up);
  }
  for (std::size_t i = 0; i < samples.size(); ++i) {
    samples[i] *= std::lerp(from, _gain, static_cast<float>(i + 1) / samples.size());
  }
}

}  // namespace Zorvan
