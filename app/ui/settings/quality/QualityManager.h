#pragma once

#include "app/ui/settings/quality/QualitySetting.h"

namespace Zorvan {

// The user's choices about graphics and speed, applied at the start and to every scene that comes.
//   QualityManager::Current().LipSyncSetting.IsOnObservable().Subscribe(this, …);
class QualityManager {
 public:
  static QualityManager& Current();

  Zorvan::FXAASetting FXAASetting;
  Zorvan::VisualEffectSetting VisualEffectSetting;
  Zorvan::HDRSetting HDRSetting;
  Zorvan::LipSyncSetting LipSyncSetting;
  Zorvan::FPSSetting FPSSetting;
  Zorvan::ResolutionSetting ResolutionSetting;
  Zorvan::SimplifySetting SimplifySetting;

  void Init();
  void Dispose() { _subscriptions.Clear(); }
  void ApplyAll();
  // Those that need a scene's camera, volume or objects.
  void ApplyToScene();

 private:
  SubscriptionBag _subscriptions;
};

}  // namespace Zorvan
