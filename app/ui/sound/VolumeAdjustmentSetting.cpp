/*
 * Reads the two volume rates from the preferences and writes later changes back through
 * subscriptions.
 */
#include "app/ui/sound/VolumeAdjustmentSetting.h"

#include "app/core/Prefs.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

VolumeAdjustmentSetting::VolumeAdjustmentSetting()
    : MicOnVolumeRate(Prefs::MicOnVolumeRate.Get()),
      MicOffVolumeRate(Prefs::MicOffVolumeRate.Get()) {
  MicOnVolumeRate.Subscribe([](float rate) { Prefs::MicOnVolumeRate.Set(rate); });
  MicOffVolumeRate.Subscribe([](float rate) { Prefs::MicOffVolumeRate.Set(rate); });
}

// Callers share one instance, so a rate set by one reaches the subscribers of all.
VolumeAdjustmentSetting& VolumeAdjustmentSetting::Current() {
  static const AppStatic<VolumeAdjustmentSetting> setting;
  return *setting;
}

}  // namespace Zorvan
