#include "app/audio/SoundSilence.h"

namespace Zorvan {

SoundSilence::SoundSilence(std::vector<SoundKind> kinds) {
  SoundLevels& levels = SoundLevels::Current();
  levels.Silence(kinds, 1);
  // The last one may go after the app.
  _hold = std::shared_ptr<void>(&levels, [kinds, known = levels.weak_from_this()](void*) {
    if (const auto levels = known.lock()) levels->Silence(kinds, -1);
  });
}

}  // namespace Zorvan
