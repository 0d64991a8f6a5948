/*
 * Passes sound keys to the app's player; an empty key or an unset player stays silent.
 */
#include "engine/ui/ControlSound.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

ControlSound& ControlSound::Current() {
  static AppStatic<ControlSound> sound;
  return *sound;
}

void ControlSound::Play(const std::string& key, float volume) {
  if (!key.empty() && Current().Player) Current().Player(key, volume);
}

}  // namespace Zorvan
