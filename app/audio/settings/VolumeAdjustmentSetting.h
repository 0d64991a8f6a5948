#pragma once

#include "app/audio/settings/SoundSettings.h"

namespace Zorvan {

// How loud the whole app is: the master volume, times one rate while the user's microphone is open
// and another while it is closed. The microphone is closed at every start.
class VolumeAdjustmentSetting {
 public:
  VolumeAdjustmentSetting();
  static VolumeAdjustmentSetting& Current();

  MasterVolumeAdjustmentSettings MasterAdjustmentSettings;
  ObservableValue<bool> IsMicMute{true};
  ObservableValue<float> MicOnVolumeRate;
  ObservableValue<float> MicOffVolumeRate;

  float GetVolumeAdjustmentRate() const;
  ObservableValue<float>& VolumeAdjustmentRate() { return _rate; }

 private:
  ObservableValue<float> _rate;
};

}  // namespace Zorvan
