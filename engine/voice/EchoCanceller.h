#pragma once

#include <cstdint>
#include <deque>
#include <mutex>
#include <span>
#include <vector>

#include "engine/voice/HeldNotes.h"

namespace Zorvan {

// Leaves of the microphone's sound what the user says: takes out what it has heard of the
// loudspeaker, and what hums and hisses all the time. Both at 48 kHz.
class EchoCanceller {
 public:
  static constexpr int BlockFrames = 480;

  EchoCanceller();
  ~EchoCanceller();
  EchoCanceller(const EchoCanceller&) = delete;

  // Left and right samples on their way to the loudspeaker, on the sound thread.
  void OnPlayed(std::span<const float> samples);
  // One block, on the capture thread; it comes out a block later. Others pass as they are.
  void Clean(std::span<float> block);

 private:
  // False while there is too little to go on.
  bool TakePlayed();
  // Drops what the microphone has lost on the way; it would hear the loudspeaker before that plays.
  void CatchUp();

  void* _state;
  void* _suppressor;
  HeldNotes _notes;
  std::mutex _mutex;
  std::deque<std::int16_t> _played;
  bool _isFlowing = false;
  std::size_t _leastWaiting;
  int _blocksTaken = 0;
  std::vector<std::int16_t> _reference, _heard, _cleaned;
};

}  // namespace Zorvan
