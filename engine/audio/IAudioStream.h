#pragma once

#include <span>

namespace Zorvan {

// Sound that is made while it plays.
class IAudioStream {
 public:
  virtual ~IAudioStream() = default;

  // Adds the next frames to left and right samples at the mixer's rate, on the sound thread.
  virtual void AddTo(std::span<float> samples) = 0;
};

}  // namespace Zorvan
