#pragma once

#include <cstdint>
#include <deque>
#include <mutex>
#include <span>
#include <vector>

namespace Zorvan {

// Takes out of the microphone's sound what it has heard of the loudspeaker. Both at 48 kHz.
class EchoCanceller {
 public:
  static constexpr int BlockFrames = 480;

  EchoCanceller();
  ~EchoCanceller();
  EchoCanceller(const EchoCanceller&) = delete;

  // Left and right samples on their way to the loudspeaker, on the sound thread.
  void OnPlayed(std::span<const float> samples);
  // One block, on the capture thread. Others pass as they are.
  void Clean(std::span<float> block);

 private:
  // False while there is too little to go on.
  bool TakePlayed();

  void* _state;
  std::mutex _mutex;
  std::deque<std::int16_t> _played;
  bool _isFlowing = false;
  int _silentBlocks;
  std::vector<std::int16_t> _reference, _heard, _cleaned;
};

}  // namespace Zorvan
