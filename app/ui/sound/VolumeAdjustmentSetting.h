#pragma once

#include "engine/core/Stream.h"

namespace Zorvan {

// How loud the whole app is while the user's microphone is open, and while it is closed. The two
// rates are stored; the microphone is closed at every start. Whoever plays sounds follows them.
struct VolumeAdjustmentSetting {
  VolumeAdjustmentSetting();
  static VolumeAdjustmentSetting& Current();

  ObservableValue<bool> IsMicMute{true};
  ObservableValue<float> MicOnVolumeRate;
  ObservableValue<float> MicOffVolumeRate;

  float Rate() const {
    return IsMicMute.Value() ? MicOffVolumeRate.Value() : MicOnVolumeRate.Value();
  }
};

}  // namespace Zorvan
