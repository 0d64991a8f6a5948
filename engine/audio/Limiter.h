#pragma once

#include <span>

namespace Zorvan {

// Keeps the sum of many sounds below what a loudspeaker can play: it turns them all down together
// while they are too loud, and up again slowly. What is not too loud stays as it is.
class Limiter {
 public:
  static constexpr float Ceiling = 1;

  // Left and right samples in turn.
  void Run(std::span<float> samples);

 private:
  // How loud it was a moment ago.
  float _peak = 0;
};

}  // namespace Zorvan
