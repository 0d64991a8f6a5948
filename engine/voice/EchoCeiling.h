#pragma once

#include <span>
#include <vector>

#include "engine/audio/FourierTransform.h"

namespace Zorvan {

// How loud the loudspeaker can be in the microphone at most, while nobody knows the way back yet:
// whenever the microphone hears little although much was played, it can't be more than that. So a
// few syllables tell whether somebody wears headphones.
class EchoCeiling {
 public:
  EchoCeiling();

  // What went to the loudspeaker with the next block. None says that it will come a block later
  // from now on.
  void Remember(std::span<const float> played);
  void Hear(std::span<const float> block);
  // The way back, not what was played.
  void Forget();
  // At each frequency the power that was heard, and how much of that may be echo.
  std::span<const float> Heard() const { return _heard; }
  std::span<const float> Doubt() const { return _doubt; }

 private:
  using Bands = std::vector<float>;

  Bands BandsOf(std::span<const float> block);
  void ComeNearer();

  FourierTransform _transform;
  Frequencies _sound;
  std::vector<float> _window, _heard, _doubt;
  // By how many blocks ago it was played: the power, and how much of it can be heard at most.
  std::vector<Bands> _played, _most;
};

}  // namespace Zorvan
