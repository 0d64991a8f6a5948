#include "engine/audio/FourierTransform.h"

#include <cmath>
#include <numbers>
#include <utility>

namespace Zorvan {

FourierTransform::FourierTransform(std::size_t samples)
    : _half(samples / 2),
      _cosine(samples),
      _sine(samples),
      _real(_half),
      _imaginary(_half),
      _nextReal(_half),
      _nextImaginary(_half) {
  for (std::size_t i = 0; i < samples; ++i) {
    const double angle = 2 * std::numbers::pi * static_cast<double>(i) / samples;
    _cosine[i] = static_cast<float>(std::cos(angle));
    _sine[i] = static_cast<float>(std::sin(angle));
  }
}

void FourierTransform::ToFrequencies(std::span<const float> samples, Frequencies& frequencies) {
  for (std::size_t i = 0; i < _half; ++i) {
    _real[i] = samples[2 * i];
    _imaginary[i] = samples[2 * i + 1];
  }
  Transform();
  for (std::size_t i = 0; i <= _half; ++i) {
    const std::size_t here = i % _half, mirrored = (_half - i) % _half;
    const float evenReal = (_real[here] + _real[mirrored]) / 2;
    const float evenImaginary = (_imaginary[here] - _imaginary[mirrored]) / 2;
    const float oddReal = (_imaginary[here] + _imaginary[mirrored]) / 2;
    const float oddImaginary = (_real[mirrored] - _real[here]) / 2;
    frequencies.Real[i] = evenReal + oddReal * _cosine[i] + oddImaginary * _sine[i];
    frequencies.Imaginary[i] = evenImaginary + oddImaginary * _cosine[i] - oddReal * _sine[i];
  }
}

void FourierTransform::ToSamples(const Frequencies& frequencies, std::span<float> samples) {
  const auto& [real, imaginary] = frequencies;
  for (std::size_t i = 0; i < _half; ++i) {
    const std::size_t mirrored = _half - i;
    const float evenReal = real[i] + real[mirrored];
    const float evenImaginary = imaginary[i] - imaginary[mirrored];
    const float turnedReal = real[i] - real[mirrored];
    const float turnedImaginary = imaginary[i] + imaginary[mirrored];
    const float oddReal = turnedReal * _cosine[i] - turnedImaginary * _sine[i];
    const float oddImaginary = turnedImaginary * _cosine[i] + turnedReal * _sine[i];
    // Mirrored, so that the way there leads back.
    _real[i] = evenReal - oddImaginary;
    _imaginary[i] = -evenImaginary - oddReal;
  }
  Transform();
  const float scale = 0.5f / static_cast<float>(_half);
  for (std::size_t i = 0; i < _half; ++i) {
    samples[2 * i] = _real[i] * scale;
    samples[2 * i + 1] = -_imaginary[i] * scale;
  }
}

void FourierTransform::Transform() {
  for (std::size_t length = _half, step = 1; length > 1; length /= 2, step *= 2) {
    for (std::size_t pair = 0; pair < length / 2; ++pair) {
      const float cosine = _cosine[2 * pair * step], sine = _sine[2 * pair * step];
      const std::size_t first = step * pair, second = first + _half / 2, to = 2 * first;
      for (std::size_t i = 0; i < step; ++i) {
        const float real = _real[first + i] - _real[second + i];
        const float imaginary = _imaginary[first + i] - _imaginary[second + i];
        _nextReal[to + i] = _real[first + i] + _real[second + i];
        _nextImaginary[to + i] = _imaginary[first + i] + _imaginary[second + i];
        _nextReal[to + step + i] = real * cosine + imaginary * sine;
        _nextImaginary[to + step + i] = imaginary * cosine - real * sine;
      }
    }
    _real.swap(_nextReal);
    _imaginary.swap(_nextImaginary);
  }
}

}  // namespace Zorvan
