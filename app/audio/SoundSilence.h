#pragma once

#include <memory>
#include <vector>

#include "app/audio/SoundLevels.h"

namespace Zorvan {

// While somebody has one, these kinds of sound are silent, whatever changes meanwhile:
//   _silence = SoundSilence({SoundKind::Voices});
//   _silence = {};  // ends it
class SoundSilence {
 public:
  SoundSilence() = default;
  explicit SoundSilence(std::vector<SoundKind> kinds);

  explicit operator bool() const { return _hold != nullptr; }

 private:
  std::shared_ptr<void> _hold;
};

}  // namespace Zorvan
