#pragma once

#include <span>

namespace Zorvan {

// Keeps the sum of many sounds below what a loudspeaker can play: it turns them all down together
// while they are too loud, and up again slowly. What is not too loud stays as it is.
class Limiter {
 public:
  // 1 dB below full scale: a wave can peak between two of its samples.
  static constexpr float Ceiling = 0.89f;

  // Left and right samples in turn.
  void Run(std::span<float> samples);

 private:
  // How loud it was a moment ago.
  float _peak = 0;
};

}  // namespace Zorvan
