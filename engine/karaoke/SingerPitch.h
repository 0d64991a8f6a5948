#pragma once

#include <array>
#include <span>
#include <vector>

#include "engine/audio/Resampler.h"

namespace Zorvan {

// Hears at which pitch somebody sings into a microphone, from 80 to 1000 Hz.
class SingerPitch {
 public:
  static constexpr int PerSecond = 100;

  // `rate` is that of the sound, which is mono.
  explicit SingerPitch(int rate) : _resampler(rate, Rate, 1) {}

  // The pitches in hertz that became known with this stretch of sound, 0 where nobody sings. Each
  // is that of 20 ms ago. Good until the next call.
  std::span<const float> Hear(std::span<const float> sound);

 private:
  static constexpr int Rate = 16'000, Window = Rate / 25, Longest = Rate / 80 + 2;

  float Pitch();
  void Compare();
  int Period() const;
  double Refined(int period) const;

  Resampler _resampler;
  std::array<float, Window> _sound{};
  std::size_t _filled = 0;
  // How much the sound resembles itself this many samples later: 1 is the same.
  std::array<float, Longest + 1> _likeness{};
  std::vector<float> _pitches;
};

}  // namespace Zorvan
