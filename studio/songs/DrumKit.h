#pragma once

#include <array>
#include <mutex>
#include <string>
#include <vector>

#include "studio/songs/Tone.h"

namespace Zorvan::Studio::Band {

enum class Drum {
  Kick,
  Snare,
  Rim,
  Clap,
  Hat,
  OpenHat,
  Ride,
  HighTom,
  MidTom,
  LowTom,
  Crash,
  Shaker,
  Tambourine,
  Brush,
  Block,
  HighConga,
  LowConga,
  Taiko,
  Count
};

// Each drum is made once, in several takes, so that no two hits are the same.
class DrumKit {
 public:
  // "acoustic" or "machine".
  static const DrumKit& Named(const std::string& name);

  // `tone.Seconds` is when a hand or foot silences it; the pitch is its own.
  void Hit(Stereo& out, Drum drum, const Tone& tone, NoiseDice& dice) const;

 private:
  struct Recorded {
    std::once_flag Once;
    std::array<std::vector<float>, 4> Takes;
  };

  explicit DrumKit(bool isMachine) : _isMachine(isMachine) {}
  // From several threads: all songs share the kit.
  const std::vector<float>& TakeOf(Drum drum, int take) const;

  const bool _isMachine;
  mutable std::array<Recorded, static_cast<int>(Drum::Count)> _recorded;
};

}  // namespace Zorvan::Studio::Band
