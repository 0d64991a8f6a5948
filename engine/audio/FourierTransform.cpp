#include "engine/audio/FourierTransform.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <type_traits>
#include <utility>

#include "engine/audio/Lanes.h"

namespace Zorvan {

namespace {

// Writes both, in turns of so many numbers.
void Interleave(const Lanes& a, const Lanes& b, std::size_t turn, float* to) {
  Lanes first = a, second = b;
  if (turn == 1) {
    first = __builtin_shufflevector(a, b, 0, 8, 1, 9, 2, 10, 3, 11);
    second = __builtin_shufflevector(a, b, 4, 12, 5, 13, 6, 14, 7, 15);
  } else if (turn == 2) {
    first = __builtin_shufflevector(a, b, 0, 1, 8, 9, 2, 3, 10, 11);
    second = __builtin_shufflevector(a, b, 4, 5, 12, 13, 6, 7, 14, 15);
  } else if (turn == 4) {
    first = __builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11);
    second = __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15);
  }
  From<Lanes>(to[0]).All = first;
  From<Lanes>(to[std::max(turn, LaneCount)]).All = second;
}

// What ends at this place, the last number first.
template <typename Part>
PartOfNumbers<Part> Backwards(const std::vector<float>& numbers, std::size_t place) {
  if constexpr (std::is_same_v<Part, float>) {
    return {numbers[place]};
  } else {
    const Lanes part = From<Lanes>(numbers[place + 1 - LaneCount]).All;
    return {__builtin_shufflevector(part, part, 7, 6, 5, 4, 3, 2, 1, 0)};
  }
}

}  // namespace

FourierTransform::FourierTransform(std::size_t samples)
    : _half(samples / 2), _around(samples), _turns(0), _now(_half + 1), _next(_half + 1) {
  for (std::size_t i = 0; i < samples; ++i) {
    const double angle = 2 * std::numbers::pi * static_cast<double>(i) / samples;
    _around.Real[i] = static_cast<float>(std::cos(angle));
    _around.Imaginary[i] = static_cast<float>(std::sin(angle));
  }
  for (std::size_t step = 1; step < _half; step *= 2) {
    for (std::size_t i = 0; i < _half / 2; ++i) {
      _turns.Real.push_back(_around.Real[2 * (i - i % step)]);
      _turns.Imaginary.push_back(_around.Imaginary[2 * (i - i % step)]);
    }
  }
}

void FourierTransform::ToFrequencies(std::span<const float> samples, Frequencies& frequencies) {
  for (std::size_t i = 0; i < _half; i += LaneCount) {
    const Lanes first = From<Lanes>(samples[2 * i]).All;
    const Lanes second = From<Lanes>(samples[2 * i + LaneCount]).All;
    From<Lanes>(_now.Real[i]).All =
        __builtin_shufflevector(first, second, 0, 2, 4, 6, 8, 10, 12, 14);
    From<Lanes>(_now.Imaginary[i]).All =
        __builtin_shufflevector(first, second, 1, 3, 5, 7, 9, 11, 13, 15);
  }
  Transform();
  // Once around, it begins anew.
  _now.Real[_half] = _now.Real[0];
  _now.Imaginary[_half] = _now.Imaginary[0];
  InLanes(Count(), [&]<typename Part>(std::size_t i) {
    const Part real = From<Part>(_now.Real[i]).All, imaginary = From<Part>(_now.Imaginary[i]).All;
    const Part mirroredReal = Backwards<Part>(_now.Real, _half - i).All;
    const Part mirroredImaginary = Backwards<Part>(_now.Imaginary, _half - i).All;
    const Part cosine = From<Part>(_around.Real[i]).All;
    const Part sine = From<Part>(_around.Imaginary[i]).All;
    const Part evenReal = (real + mirroredReal) / 2;
    const Part evenImaginary = (imaginary - mirroredImaginary) / 2;
    const Part oddReal = (imaginary + mirroredImaginary) / 2;
    const Part oddImaginary = (mirroredReal - real) / 2;
    From<Part>(frequencies.Real[i]).All = evenReal + oddReal * cosine + oddImaginary * sine;
    From<Part>(frequencies.Imaginary[i]).All =
        evenImaginary + oddImaginary * cosine - oddReal * sine;
  });
}

void FourierTransform::ToSamples(const Frequencies& frequencies, std::span<float> samples) {
  const auto& [real, imaginary] = frequencies;
  for (std::size_t i = 0; i < _half; i += LaneCount) {
    const Lanes hereReal = From<Lanes>(real[i]).All, hereImaginary = From<Lanes>(imaginary[i]).All;
    const Lanes mirroredReal = Backwards<Lanes>(real, _half - i).All;
    const Lanes mirroredImaginary = Backwards<Lanes>(imaginary, _half - i).All;
    const Lanes cosine = From<Lanes>(_around.Real[i]).All;
    const Lanes sine = From<Lanes>(_around.Imaginary[i]).All;
    const Lanes turnedReal = hereReal - mirroredReal;
    const Lanes turnedImaginary = hereImaginary + mirroredImaginary;
    const Lanes oddReal = turnedReal * cosine - turnedImaginary * sine;
    const Lanes oddImaginary = turnedImaginary * cosine + turnedReal * sine;
    // Mirrored, so that the way there leads back.
    From<Lanes>(_now.Real[i]).All = hereReal + mirroredReal - oddImaginary;
    From<Lanes>(_now.Imaginary[i]).All = mirroredImaginary - hereImaginary - oddReal;
  }
  Transform();
  const float scale = 0.5f / static_cast<float>(_half);
  for (std::size_t i = 0; i < _half; i += LaneCount) {
    Interleave(From<Lanes>(_now.Real[i]).All * scale, From<Lanes>(_now.Imaginary[i]).All * -scale,
               1, &samples[2 * i]);
  }
}

void FourierTransform::Transform() {
  const std::size_t middle = _half / 2;
  std::size_t turn = 0;
  for (std::size_t step = 1; step < _half; step *= 2) {
    for (std::size_t i = 0; i < middle; i += LaneCount, turn += LaneCount) {
      const Lanes cosine = From<Lanes>(_turns.Real[turn]).All;
      const Lanes sine = From<Lanes>(_turns.Imaginary[turn]).All;
      const Lanes oneReal = From<Lanes>(_now.Real[i]).All;
      const Lanes oneImaginary = From<Lanes>(_now.Imaginary[i]).All;
      const Lanes otherReal = From<Lanes>(_now.Real[middle + i]).All;
      const Lanes otherImaginary = From<Lanes>(_now.Imaginary[middle + i]).All;
      const Lanes real = oneReal - otherReal, imaginary = oneImaginary - otherImaginary;
      const std::size_t to = 2 * i - i % step;
      Interleave(oneReal + otherReal, real * cosine + imaginary * sine, step, &_next.Real[to]);
      Interleave(oneImaginary + otherImaginary, imaginary * cosine - real * sine, step,
                 &_next.Imaginary[to]);
    }
    std::swap(_now, _next);
  }
}

}  // namespace Zorvan
