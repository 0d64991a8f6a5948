#pragma once

#include <cstdint>
#include <deque>
#include <mutex>
#include <span>
#include <vector>

#include "engine/voice/EchoCeiling.h"
#include "engine/voice/EchoFilter.h"
#include "engine/voice/EchoSuppressor.h"
#include "engine/voice/HeldNotes.h"

namespace Zorvan {

// Leaves of the microphone's sound what the user says or sings. Both sounds at 48 kHz.
class EchoCanceller {
 public:
  static constexpr int BlockFrames = EchoFilter::BlockFrames;
  // Of speech it also takes what hums and hisses all the time, and wherever the loudspeaker might
  // still be heard it rather takes too much. A song it leaves as it was sung, and on time.
  // Marks need only the singer's pitch, and nothing of the song.
  enum class Use { Speech, Song, Marks };

  explicit EchoCanceller(Use use = Use::Speech);
  ~EchoCanceller();
  EchoCanceller(const EchoCanceller&) = delete;

  // Left and right samples on their way to the loudspeaker, on the sound thread.
  void OnPlayed(std::span<const float> samples);
  // One block, on the capture thread. Others pass as they are. Speech comes out a block later.
  void Clean(std::span<float> block);

 private:
  // What was played with the next block, or none if that is late.
  std::span<const float> TakePlayed();
  // Drops what the microphone has lost on the way; it would hear the loudspeaker before that plays.
  void CatchUp();
  void TakeEchoOutOf(std::span<float> block, std::span<const float> played);
  // Before the filter knows the way back, it also takes the user's words for an echo, and plays
  // them on. Then the microphone's own sound is better.
  void RatherHear(std::span<const float> microphone, std::span<float> block);
  void TakeNoiseOutOf(std::span<float> block);

  const Use _use;
  EchoFilter _filter;
  // Begins anew every few seconds. When it does better, the way back has changed: somebody has
  // pulled out their headphones, or the sound was interrupted.
  EchoFilter _rival;
  std::vector<float> _rivalsBlock;
  float _left = 0, _rivalsLeft = 0;
  int _rivalsAge = 0;
  EchoCeiling _ceiling;
  std::vector<float> _microphone;
  // What the microphone hears, and what the filter makes of it: right now, and over half a second.
  struct Loudness {
    float Now = 0, Lately = 0;
    void Add(float power);
  } _heard, _filtered;
  bool _knowsTheWay = true;
  void* _noise;
  HeldNotes _notes;
  EchoSuppressor _suppressor;
  std::mutex _mutex;
  std::deque<float> _played;
  bool _isFlowing = false;
  std::size_t _leastWaiting;
  int _blocksTaken = 0, _blocksLate = 0;
  std::vector<float> _reference;
  std::vector<std::int16_t> _speech;
};

}  // namespace Zorvan
