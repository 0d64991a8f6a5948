#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace Zorvan {

// Hears from a karaoke player, on the main thread.
class JSKaraokePlayerListener {
 public:
  virtual ~JSKaraokePlayerListener() = default;

  // In milliseconds; 0 where only the words are shown.
  virtual void OnStartKaraokePlayer(std::int64_t duration) = 0;
  virtual void OnError(std::string_view error) = 0;
  virtual void OnCurrentTime(std::int64_t currentTime) = 0;
  virtual void OnRealTimeScore(float currentScore) = 0;
  // In hertz, 0 where nobody sang; each comes `PitchDelay` after it was sung. The frames are those
  // of the microphone so far.
  static constexpr std::int64_t PitchDelay = 200;
  virtual void OnMicInputFreq(std::int64_t frames, std::span<const float> freq) = 0;
  // `enableRating` is false where nobody was heard.
  virtual void OnFinishKaraokePlayer(float lastScore, std::span<const float> sectionScores,
                                     bool enableRating) = 0;
  virtual void OnOutputPcmData(std::span<const std::byte> pcm, std::int64_t currentTime) = 0;
};

}  // namespace Zorvan
