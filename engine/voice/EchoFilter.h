#pragma once

#include <span>
#include <vector>

#include "engine/audio/FourierTransform.h"

namespace Zorvan {

// Takes out of the microphone's sound what comes back into it from the loudspeaker. It learns the
// way from one to the other, and knows at each frequency how far it is to be trusted. So it learns
// at once from what is new, and forgets nothing while the user talks.
class EchoFilter {
 public:
  static constexpr std::size_t BlockFrames = 480;
  // Of the transform: two blocks and a little more, as a power of two.
  static constexpr std::size_t Window = 1024;
  // How long after it was mixed a sound can still come back, in blocks: both devices' buffers, a
  // wireless loudspeaker and the room.
  static constexpr std::size_t Stretches = 40;

  // `calm` is how much of what the user said before counts: the more, the less a melody that is
  // played leads it astray, and the more slowly it learns.
  explicit EchoFilter(float calm);

  // `played` went to the loudspeaker just before the microphone heard `block`, at 48 kHz. None says
  // that it will come a block later from now on.
  void TakeEchoOutOf(std::span<float> block, std::span<const float> played);
  // The way back, not what was played.
  void Forget();
  // At each frequency the power of what was left in the last block, and how much of that may still
  // be echo.
  std::span<const float> Left() const { return _left; }
  std::span<const float> Doubt() const { return _doubt; }

 private:
  // Of the way back, 10 ms long.
  struct Stretch {
    explicit Stretch(std::size_t frequencies);

    Frequencies Way;
    // The square of how far it may be wrong.
    std::vector<float> Error;
  };

  void Remember(std::span<const float> played);
  void ComeNearer();
  // What was played so many blocks ago, or null for silence.
  const Frequencies* Played(std::size_t blocksAgo) const;
  void Predict();
  void Learn();
  // The ways of other blocks would come into it.
  void KeepToItsLength(Stretch& stretch);

  float _calm;
  FourierTransform _transform;
  std::vector<Stretch> _stretches;
  std::vector<Frequencies> _played;
  std::vector<char> _isSilent;
  std::size_t _now = 0, _nextToCut = 0;
  std::vector<float> _lastPlayed, _samples;
  Frequencies _echo, _rest;
  std::vector<float> _left, _doubt, _user, _pace;
};

}  // namespace Zorvan
