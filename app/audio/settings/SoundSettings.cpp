#include "app/audio/settings/SoundSettings.h"

namespace Zorvan {

void SoundSettings::Init() {
  Load();
  IsOn.Subscribe([this] { Save(); });
  Volume.Subscribe([this] { Save(); });
}

void SoundSettings::Save() const {
  _storedIsOn.Set(IsOn.Value());
  _storedVolume.Set(Volume.Value());
}

// Each change saves all values, so they are read before the first one is set.
void SoundSettings::Load() {
  const float volume = _storedVolume.Get();
  IsOn.Set(_storedIsOn.Get());
  Volume.Set(volume);
}

void VoiceSoundSettings::Init() {
  SoundSettings::Init();
  MicSensitivity.Subscribe([this] { Save(); });
}

void VoiceSoundSettings::Save() const {
  SoundSettings::Save();
  Prefs::MicSensitivity.Set(MicSensitivity.Value());
}

void VoiceSoundSettings::Load() {
  const float sensitivity = Prefs::MicSensitivity.Get();
  SoundSettings::Load();
  MicSensitivity.Set(sensitivity);
}

}  // namespace Zorvan
