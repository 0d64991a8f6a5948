/*
 * Pairs the switch and the volume of a channel as stored values, with a small type for each
 * channel that names its preferences. Level joins the two, so that a channel turned off is silent
 * yet keeps its volume. Save and Load are virtual because the voice channel has a third value to
 * store.
 */
#pragma once

#include "app/audio/settings/SoundPrefs.h"
#include "app/core/StoredValue.h"

namespace Zorvan {

// The switch and the volume of one channel.
class SoundSettings {
 public:
  SoundSettings(Prefs::Flag isOn, Prefs::Float volume) : IsOn(isOn), Volume(volume) {}
  virtual ~SoundSettings() = default;

  StoredValue<bool> IsOn;
  StoredValue<float> Volume;

  // 0 while it is off.
  float Level() const { return IsOn.Value() ? Volume.Value() : 0; }

  // Loads first, since saving first would write the values held so far over the stored ones. Call
  // it on a finished object: from the constructor of SoundSettings the overrides of a derived type
  // would not run.
  void Init() {
    Load();
    Save();
  }
  virtual void Save() const;
  virtual void Load();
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
  // Holds the master level alone; VolumeAdjustmentSetting multiplies it by the rate for an open or
  // closed microphone.
  MasterVolumeAdjustmentSettings()
      : SoundSettings(Prefs::MasterVoiceOn, Prefs::MasterVoiceVolume) {}
};

struct VoiceSoundSettings : SoundSettings {
  static constexpr float MaxMicSensitivity = 4;

  VoiceSoundSettings() : SoundSettings(Prefs::VoiceOn, Prefs::VoiceVolume) {}

  // How much the microphone is amplified.
  StoredValue<float> MicSensitivity{Prefs::MicSensitivity};

  void Save() const override;
  void Load() override;
};

}  // namespace Zorvan
