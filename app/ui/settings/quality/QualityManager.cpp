/*
 * Applies the quality settings at the start, then again as scenes load or the screen changes.
 */
#include "app/ui/settings/quality/QualityManager.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/window/Screen.h"

namespace Zorvan {

QualityManager& QualityManager::Current() {
  // Usable only once MainSystem has its instance and that holds a manager.
  return *MainSystem::Instance()->QualityManager;
}

void QualityManager::Init() {
  ApplyAll();
  App::Current().Scenes().OnLoaded().Subscribe(_subscriptions, [this] { ApplyToScene(); });
  // Of all the settings, only the resolution is applied again when the screen changes.
  Screen::Current().OnChanged().Subscribe(_subscriptions,
                                          [this] { ResolutionSetting.ApplySetting(); });
}

void QualityManager::ApplyAll() {
  HDRSetting.ApplySetting();
  FPSSetting.ApplySetting();
  LipSyncSetting.ApplySetting();
  // Ends with the settings that OnLoaded repeats for each new scene; the three above are not
  // repeated there.
  ApplyToScene();
}

void QualityManager::ApplyToScene() {
  FXAASetting.ApplySetting();
  ResolutionSetting.ApplySetting();
  VisualEffectSetting.ApplySetting();
  SimplifySetting.ApplySetting();
}

}  // namespace Zorvan
