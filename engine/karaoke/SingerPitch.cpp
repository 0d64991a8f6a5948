#include "engine/karaoke/SingerPitch.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Zorvan {

std::span<const float> SingerPitch::Hear(std::span<const float> sound) {
  constexpr std::size_t step = Rate / PerSecond;
  _pitches.clear();
  for (std::span<const float> rest = _resampler.Convert(sound); !rest.empty();) {
    const std::size_t count = std::min(rest.size(), Window - _filled);
    std::ranges::copy(rest.first(count), _sound.begin() + _filled);
    rest = rest.subspan(count);
    _filled += count;
    if (_filled < Window) break;
    _pitches.push_back(Pitch());
    std::copy(_sound.begin() + step, _sound.end(), _sound.begin());
    _filled -= step;
  }
  return _pitches;
}

float SingerPitch::Pitch() {
  Compare();
  const int period = Period();
  return period ? static_cast<float>(Rate / Refined(period)) : 0;
}

void SingerPitch::Compare() {
  constexpr int length = Window - Longest;
  constexpr float quiet = 1e-6f * length;  // -60 dB
  _likeness.fill(0);
  const float middle = std::accumulate(_sound.begin(), _sound.end(), 0.f) / Window;
  std::array<float, Window> sound;
  std::ranges::transform(_sound, sound.begin(), [&](float sample) { return sample - middle; });

  // Lags inside: so the compiler works on several at once.
  for (int i = 0; i < length; i += 2) {
    const float first = sound[i], second = sound[i + 1];
    for (int lag = 0; lag <= Longest; ++lag)
      _likeness[lag] += first * sound[i + lag] + second * sound[i + 1 + lag];
  }
  const float energy = _likeness[0];
  if (energy < quiet) return _likeness.fill(0);
  float later = energy;
  for (int lag = 0; lag <= Longest; ++lag) {
    _likeness[lag] *= 2 / (energy + std::max(later, 0.f));
    if (lag < Longest) later += sound[lag + length] * sound[lag + length] - sound[lag] * sound[lag];
  }
}

// The first peak that is nearly as high as the highest: later ones are several periods long.
int SingerPitch::Period() const {
  constexpr float sung = 0.6f, nearly = 0.95f;
  const auto first = std::ranges::find_if(_likeness, [](float likeness) { return likeness <= 0; });
  if (first == _likeness.end()) return 0;
  const float highest = *std::max_element(first, _likeness.end());
  if (highest < sung) return 0;
  for (int lag = std::max<int>(first - _likeness.begin(), Rate / 1100); lag < Longest; ++lag)
    if (_likeness[lag] >= nearly * highest && _likeness[lag] >= _likeness[lag - 1] &&
        _likeness[lag] > _likeness[lag + 1])
      return lag;
  return 0;
}

// Between the samples, by the parabola through a peak. High voices have short periods: several of
// them together are measured more finely.
double SingerPitch::Refined(int period) const {
  const auto peak = [&](int lag) {
    const double before = _likeness[lag - 1], at = _likeness[lag], after = _likeness[lag + 1];
    const double bend = before - 2 * at + after;
    // Where nothing bends there is no peak to speak of.
    return bend < 0 ? lag + std::clamp((before - after) / (2 * bend), -1.0, 1.0) : lag;
  };
  double refined = peak(period);
  for (int times = 2; times * refined < Longest - 1; ++times) {
    const int near = static_cast<int>(std::lround(times * refined));
    if (_likeness[near] < 0.5f) break;
    refined = peak(near) / times;
  }
  return refined;
}

}  // namespace Zorvan
