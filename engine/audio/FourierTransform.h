#pragma once

#include <span>
#include <vector>

namespace Zorvan {

// How much of each frequency there is, from 0 up to half the rate, as cosine and sine.
struct Frequencies {
  explicit Frequencies(std::size_t count) : Real(count), Imaginary(count) {}

  std::vector<float> Real, Imaginary;
};

// Leads from a run of samples to its frequencies and back, hundreds of times a second if need be.
class FourierTransform {
 public:
  // A power of two, 32 at least. It has half as many frequencies and one more.
  explicit FourierTransform(std::size_t samples);

  std::size_t Count() const { return _half + 1; }
  void ToFrequencies(std::span<const float> samples, Frequencies& frequencies);
  void ToSamples(const Frequencies& frequencies, std::span<float> samples);

 private:
  // Two samples are one complex number here; what `_now` holds becomes its transform.
  void Transform();

  std::size_t _half;
  // Once around the circle in as many steps as there are samples, and the turns of each pass of the
  // transform in the order in which it takes them.
  Frequencies _around, _turns;
  Frequencies _now, _next;
};

}  // namespace Zorvan
