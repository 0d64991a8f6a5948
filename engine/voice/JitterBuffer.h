#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace Zorvan {

// Puts the frames of a voice in order and lets them out evenly. It begins short, grows by a frame
// whenever one comes too late, and shrinks again when the network has been calm for a while.
class JitterBuffer {
 public:
  struct Turn {
    enum class Kind {
      Silence,
      Frame,
      Recover,  // the frame is lost; Sound is the next, which holds a coarse copy of it
      Conceal
    };

    Kind What = Kind::Silence;
    std::string Sound = {};
  };

  void Put(std::uint8_t sequence, std::string sound);
  // Once for each frame's time.
  Turn Next();

  std::int64_t FramesPlayed() const { return _played; }
  std::int64_t FramesLost() const { return _lost; }

 private:
  bool TryStart();
  void ShrinkIfCalm();

  std::map<std::int64_t, std::string> _frames;
  std::int64_t _newest = 0;
  std::int64_t _next = 0;
  // How many turns the first frame of an utterance waits.
  int _reserve = 2;
  int _waitedTurns = 0;
  int _starvedTurns = 0;
  int _calmTurns = 0;
  bool _isPlaying = false;
  bool _wasLate = false;
  std::int64_t _played = 0;
  std::int64_t _lost = 0;
};

}  // namespace Zorvan
