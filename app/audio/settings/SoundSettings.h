#pragma once

#include "app/core/Prefs.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// The switch and the volume of one channel. After Init every change is stored.
class SoundSettings {
 public:
  SoundSettings(Prefs::Flag isOn, Prefs::Float volume) : _storedIsOn(isOn), _storedVolume(volume) {}
  virtual ~SoundSettings() = default;

  ObservableValue<bool> IsOn;
  ObservableValue<float> Volume;

  // 0 while it is off.
  float Level() const { return IsOn.Value() ? Volume.Value() : 0; }

  virtual void Init();
  virtual void Save() const;
  virtual void Load();

 private:
  Prefs::Flag _storedIsOn;
  Prefs::Float _storedVolume;
};

struct BgmSoundSettings : SoundSettings {
  BgmSoundSettings() : SoundSettings(Prefs::BgmOn, Prefs::BgmVolume) {}
};

struct SeSoundSettings : SoundSettings {
  SeSoundSettings() : SoundSettings(Prefs::SeOn, Prefs::SeVolume) {}
};

struct AmbientSoundSetting : SoundSettings {
  AmbientSoundSetting() : SoundSettings(Prefs::AmbientOn, Prefs::AmbientVolume) {}
};

struct MediaSoundSettings : SoundSettings {
  MediaSoundSettings() : SoundSettings(Prefs::MediaOn, Prefs::MediaVolume) {}
};

// Of all that the app plays.
struct MasterVolumeAdjustmentSettings : SoundSettings {
  MasterVolumeAdjustmentSettings()
      : SoundSettings(Prefs::MasterVoiceOn, Prefs::MasterVoiceVolume) {}
};

struct VoiceSoundSettings : SoundSettings {
  static constexpr float MaxMicSensitivity = 4;

  VoiceSoundSettings() : SoundSettings(Prefs::VoiceOn, Prefs::VoiceVolume) {}

  // How much the microphone is amplified.
  ObservableValue<float> MicSensitivity;

  void Init() override;
  void Save() const override;
  void Load() override;
};

}  // namespace Zorvan
