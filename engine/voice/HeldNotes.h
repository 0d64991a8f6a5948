#pragma once

#include <span>

namespace Zorvan {

// Tells a note that somebody holds from the noise of the room. Both go on evenly, but the note is
// far above what the room sounds like in its quietest moments.
class HeldNotes {
 public:
  // Whether this block of 10 ms belongs to one.
  bool Hear(std::span<const float> block);

 private:
  // Until the room is known: as loud as a fan close by, about -46 dB.
  static constexpr float QuietRoom = 0.005f;
  // Speech falls back to near the room's noise more often than once in so many blocks.
  static constexpr int LongestSpeech = 100;

  // The root mean squares of the quietest blocks, in this spell and the one before.
  float _quietest = QuietRoom, _quietestBefore = QuietRoom;
  int _blocksInSpell = 0;
  // Who speaks before the room was ever heard is no noise either.
  int _blocksHeld = LongestSpeech;
};

}  // namespace Zorvan
