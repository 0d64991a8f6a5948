#include "app/audio/settings/VolumeAdjustmentSetting.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

VolumeAdjustmentSetting::VolumeAdjustmentSetting()
    : MicOnVolumeRate(Prefs::MicOnVolumeRate.Get()),
      MicOffVolumeRate(Prefs::MicOffVolumeRate.Get()) {
  MasterAdjustmentSettings.Init();
  MicOnVolumeRate.Subscribe([](float rate) { Prefs::MicOnVolumeRate.Set(rate); });
  MicOffVolumeRate.Subscribe([](float rate) { Prefs::MicOffVolumeRate.Set(rate); });

  const auto update = [this] { _rate.Set(GetVolumeAdjustmentRate()); };
  MasterAdjustmentSettings.IsOn.Subscribe(update);
  MasterAdjustmentSettings.Volume.Subscribe(update);
  IsMicMute.Subscribe(update);
  MicOnVolumeRate.Subscribe(update);
  MicOffVolumeRate.Subscribe(update);
}

VolumeAdjustmentSetting& VolumeAdjustmentSetting::Current() {
  static const AppStatic<VolumeAdjustmentSetting> setting;
  return *setting;
}

float VolumeAdjustmentSetting::GetVolumeAdjustmentRate() const {
  if (!MasterAdjustmentSettings.IsOn.Value()) return 0;
  return MasterAdjustmentSettings.Volume.Value() *
         (IsMicMute.Value() ? MicOffVolumeRate : MicOnVolumeRate).Value();
}

}  // namespace Zorvan
