/*
 * Keeps a decaying spectrum of a sound and derives its mean, maximum and local mean. OnCreate has
 * to open the tap and size the buffer before OnPhysicsStep uses them.
 */
#include "app/live/effects/FFTHelper.h"

#include <algorithm>
#include <numeric>

namespace Zorvan {

int FFTHelper::SampleCount() const {
  return static_cast<int>(std::clamp<float>(_sampleRatio, 0, 1) * FFT_BOUNDS);
}

void FFTHelper::OnCreate() {
  _tap.emplace(_audioSource->Source(), FFT_BOUNDS);
  _spectrumBuffer.resize(SampleCount());
}

void FFTHelper::OnPhysicsStep() {
  const std::vector<float> spectrum = _tap->Spectrum();
  for (std::size_t i = 0; i < _spectrumBuffer.size(); ++i) {
    // The old value is scaled along with the new one. At power 1 and scale 0.85, a steady input of
    // 1 gives 0.85, then 1.57, and approaches 5.67.
    _spectrumBuffer[i] = (spectrum[i] * _power + _spectrumBuffer[i]) * _reduceScale;
  }
}

float FFTHelper::SpectrumAvr() const {
  if (_spectrumBuffer.empty()) return 0;
  return std::accumulate(_spectrumBuffer.begin(), _spectrumBuffer.end(), 0.f) /
         static_cast<float>(_spectrumBuffer.size());
}

float FFTHelper::SpectrumMax() const {
  return _spectrumBuffer.empty() ? 0 : std::ranges::max(_spectrumBuffer);
}

float FFTHelper::AvarageRange(float point, float range) const {
  // With 64 bands, point 0.5 and range 0.125, bands 24 to 39 are averaged. At point 0 the window
  // starts at band 0 and keeps its 16 bands. A range of 0 gives 0.
  const int count = static_cast<int>(_spectrumBuffer.size());
  const int width = static_cast<int>(count * range);
  const int start = std::clamp(static_cast<int>(count * point) - width, 0, count);
  const int taken = std::min(2 * width, count - start);
  if (taken <= 0) return 0;
  const auto first = _spectrumBuffer.begin() + start;
  return std::accumulate(first, first + taken, 0.f) / static_cast<float>(taken);
}

}  // namespace Zorvan
