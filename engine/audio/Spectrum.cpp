#include "engine/audio/Spectrum.h"

#include <cmath>
#include <complex>
#include <numbers>

namespace Zorvan {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;

float Window(float at) {
  return 0.35875f - 0.48829f * std::cos(Turn * at) + 0.14128f * std::cos(2 * Turn * at) -
         0.01168f * std::cos(3 * Turn * at);
}

void Transform(std::vector<std::complex<float>>& values) {
  const std::size_t count = values.size();
  for (std::size_t i = 1, mirrored = 0; i < count; ++i) {
    std::size_t bit = count / 2;
    for (; mirrored & bit; bit /= 2) mirrored ^= bit;
    mirrored ^= bit;
    if (i < mirrored) std::swap(values[i], values[mirrored]);
  }
  for (std::size_t half = 1; half < count; half *= 2) {
    for (std::size_t k = 0; k < half; ++k) {
      const std::complex<float> turn = std::polar(1.f, -Turn * k / (2 * half));
      for (std::size_t i = k; i < count; i += 2 * half) {
        const std::complex<float> odd = values[i + half] * turn;
        values[i + half] = values[i] - odd;
        values[i] += odd;
      }
    }
  }
}

}  // namespace

std::vector<float> SpectrumOf(std::span<const float> samples) {
  const auto count = static_cast<float>(samples.size());
  std::vector<std::complex<float>> values;
  values.reserve(samples.size());
  for (const float sample : samples) values.push_back(sample * Window(values.size() / count));
  Transform(values);
  std::vector<float> bins(samples.size() / 2);
  for (std::size_t i = 0; i < bins.size(); ++i) bins[i] = std::abs(values[i]) * 2 / count;
  return bins;
}

}  // namespace Zorvan
