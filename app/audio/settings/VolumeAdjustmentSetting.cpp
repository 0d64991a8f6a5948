/*
 * Works out how loud the whole app is and publishes it as one value, recomputed when the master
 * switch, the master volume, the microphone state or one of the two rates changes.
 */
#include "app/audio/settings/VolumeAdjustmentSetting.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

VolumeAdjustmentSetting::VolumeAdjustmentSetting() {
  MasterAdjustmentSettings.Init();
  MicOnVolumeRate.Save();
  MicOffVolumeRate.Save();

  const auto update = [this] { _rate.Set(GetVolumeAdjustmentRate()); };
  MasterAdjustmentSettings.IsOn.Subscribe(update);
  MasterAdjustmentSettings.Volume.Subscribe(update);
  IsMicMute.Subscribe(update);
  MicOnVolumeRate.Subscribe(update);
  MicOffVolumeRate.Subscribe(update);
}

void VolumeAdjustmentSetting::Load() {
  MasterAdjustmentSettings.Load();
  MicOnVolumeRate.Load();
  MicOffVolumeRate.Load();
}

void VolumeAdjustmentSetting::FollowMicrophone(bool isMute) {
  // Kept apart from IsMicMute, which a test may switch, so that there is a real state to return
  // to.
  _isMicrophoneMute = isMute;
  RevertMicMuteState();
}

VolumeAdjustmentSetting& VolumeAdjustmentSetting::Current() {
  static const AppStatic<VolumeAdjustmentSetting> setting;
  return *setting;
}

float VolumeAdjustmentSetting::GetVolumeAdjustmentRate() const {
  if (!MasterAdjustmentSettings.IsOn.Value()) return 0;
  // A master volume of 0.8 and a rate of 0.5 give 0.4.
  return MasterAdjustmentSettings.Volume.Value() *
         (IsMicMute.Value() ? MicOffVolumeRate : MicOnVolumeRate).Value();
}

}  // namespace Zorvan
