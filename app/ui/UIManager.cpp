#include "app/ui/UIManager.h"

#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void UIManager::OnCreate() {
  ReferenceResolutions.Refresh();
  Screen::Current().OnChanged().Subscribe(this, [this] { ReferenceResolutions.Refresh(); });
  MainSystem::Instance()->Dialog->Initialize(ReferenceResolutions);
}

}  // namespace Zorvan
