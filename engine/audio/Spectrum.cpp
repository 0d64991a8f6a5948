/*
 * Weighs the samples with a window, transforms them and takes the length of each complex result as
 * the strength of its bin.
 */
#include "engine/audio/Spectrum.h"

#include <cmath>
#include <numbers>

#include "engine/audio/FourierTransform.h"

namespace Zorvan {

namespace {

constexpr float Turn = 2 * std::numbers::pi_v<float>;

// From 0 to 1 across the run: about 0.00006 at the edge and 1 in the middle, at 0.5.
float Window(float at) {
  return 0.35875f - 0.48829f * std::cos(Turn * at) + 0.14128f * std::cos(2 * Turn * at) -
         0.01168f * std::cos(3 * Turn * at);
}

}  // namespace

std::vector<float> SpectrumOf(std::span<const float> samples) {
  const auto count = static_cast<float>(samples.size());
  std::vector<float> windowed;
  windowed.reserve(samples.size());
  // The size before the push is the index of the sample.
  for (const float sample : samples) windowed.push_back(sample * Window(windowed.size() / count));
  FourierTransform transform(samples.size());
  Frequencies frequencies(transform.Count());
  transform.ToFrequencies(windowed, frequencies);
  std::vector<float> bins(samples.size() / 2);
  for (std::size_t i = 0; i < bins.size(); ++i) {
    // Doubled, because half of a sine's strength lies in the mirrored upper bins, which are left
    // out.
    bins[i] = std::hypot(frequencies.Real[i], frequencies.Imaginary[i]) * 2 / count;
  }
  return bins;
}

}  // namespace Zorvan
