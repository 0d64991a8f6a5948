#pragma once

#include <span>
#include <vector>

#include "engine/audio/FourierTransform.h"

namespace Zorvan {

// Turns down the frequencies in which an echo may still be heard.
class EchoSuppressor {
 public:
  // `caution` is how many times more it doubts than the filter does.
  explicit EchoSuppressor(float caution);

  // At each frequency the power of the last block, and how much of that may be echo. `block` is the
  // one before it.
  void TurnDown(std::span<float> block, std::span<const float> left, std::span<const float> doubt);

 private:
  void SetVolumes(std::span<const float> left, std::span<const float> doubt);
  // The last block, as it sounds through these volumes.
  std::span<const float> Through(const Frequencies& volumes);

  const float _caution;
  FourierTransform _transform;
  // By frequency, that power, smoothed, and how much of it may be heard.
  std::vector<float> _left, _next;
  std::vector<float> _heard, _samples;
  Frequencies _sound, _filtered, _volumes, _volumesBefore;
};

}  // namespace Zorvan
