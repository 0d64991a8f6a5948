#pragma once

#include "app/audio/settings/SoundSettings.h"

namespace Zorvan {

// How loud the whole app is: the master volume, times one rate while the user's microphone is open
// and another while it is closed. The microphone is closed at every start.
class VolumeAdjustmentSetting {
 public:
  VolumeAdjustmentSetting();
  static VolumeAdjustmentSetting& Current();

  // Those that are stored now.
  void Load();
  // With each of its switches, which also end a test.
  void FollowMicrophone(bool isMute);
  // After a test, which lets the app sound as with the microphone in another state.
  void RevertMicMuteState() { IsMicMute.Set(_isMicrophoneMute); }

  MasterVolumeAdjustmentSettings MasterAdjustmentSettings;
  ObservableValue<bool> IsMicMute{true};
  StoredValue<float> MicOnVolumeRate{Prefs::MicOnVolumeRate};
  StoredValue<float> MicOffVolumeRate{Prefs::MicOffVolumeRate};

  float GetVolumeAdjustmentRate() const;
  ObservableValue<float>& VolumeAdjustmentRate() { return _rate; }

 private:
  bool _isMicrophoneMute = true;
  ObservableValue<float> _rate;
};

}  // namespace Zorvan
