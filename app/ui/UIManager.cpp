/*
 * Sets up the shared UI when the component is created and keeps the reference resolutions in step
 * with the screen.
 */
#include "app/ui/UIManager.h"

#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/touch/TouchEffectManager.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void UIManager::Initialize() {
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  TouchEffects->Initialize();
  // Must come before the dialogs and the global canvas scaler, which are both handed these
  // resolutions.
  ReferenceResolutions.Refresh();
  Screen::Current().OnChanged().Subscribe(this, [this] { ReferenceResolutions.Refresh(); });
  mainSystem->Dialog->Initialize(ReferenceResolutions);
  mainSystem->GlobalUIManager->InitGlobalCanvasScaler(ReferenceResolutions);
}

void UIManager::SetVisibility(bool isVisible) {
  TouchEffects->SetVisible(isVisible);
  GlobalUIManager::Current().SetVisibility(isVisible);
}

}  // namespace Zorvan
