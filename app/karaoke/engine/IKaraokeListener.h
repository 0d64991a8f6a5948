#pragma once

#include <cstdint>
#include <span>

namespace Zorvan {

// The model whose song a Karaoke plays.
class IKaraokeListener {
 public:
  virtual ~IKaraokeListener() = default;

  virtual void OnStartKaraokePlayer() = 0;
  virtual void OnUpdateKaraokeTime(std::int64_t currentTime) = 0;
  virtual void OnMicInputFreq(std::int64_t frames, std::span<const float> freq) = 0;
  virtual void OnFinishKaraokePlayer(float lastScore, bool enableRating) = 0;
};

}  // namespace Zorvan
