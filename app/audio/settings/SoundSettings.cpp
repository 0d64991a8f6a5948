/*
 * Saves and loads a channel's switch and volume together; the voice channel adds the microphone
 * sensitivity to both.
 */
#include "app/audio/settings/SoundSettings.h"

namespace Zorvan {

void SoundSettings::Save() const {
  IsOn.Save();
  Volume.Save();
}

void SoundSettings::Load() {
  IsOn.Load();
  Volume.Load();
}

void VoiceSoundSettings::Save() const {
  SoundSettings::Save();
  MicSensitivity.Save();
}

void VoiceSoundSettings::Load() {
  SoundSettings::Load();
  MicSensitivity.Load();
}

}  // namespace Zorvan
