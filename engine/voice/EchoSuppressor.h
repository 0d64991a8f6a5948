#pragma once

#include <span>
#include <vector>

#include "engine/audio/FourierTransform.h"

namespace Zorvan {

class EchoFilter;

// Turns down the frequencies in which an echo may still be heard.
class EchoSuppressor {
 public:
  // `caution` is how many times more it doubts than the filter does.
  explicit EchoSuppressor(float caution);

  // `block` is what the filter left of the block before its last one.
  void TurnDown(std::span<float> block, const EchoFilter& filter);

 private:
  void SetVolumes(const EchoFilter& filter);
  // The last block, as it sounds through these volumes.
  std::span<const float> Through(const Frequencies& volumes);

  const float _caution;
  FourierTransform _transform;
  // By frequency, the power of what the filter leaves, smoothed, and how much of it may be heard.
  std::vector<float> _left, _next;
  std::vector<float> _heard, _samples;
  Frequencies _sound, _filtered, _volumes, _volumesBefore;
};

}  // namespace Zorvan
