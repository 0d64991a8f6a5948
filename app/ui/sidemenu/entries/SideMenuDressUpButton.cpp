#include "app/ui/sidemenu/entries/SideMenuDressUpButton.h"

#include "app/core/SceneTransitionManager.h"
#include "app/ui/global/SceneNames.h"

namespace Zorvan {

void SideMenuDressUpButton::EnableButtonLandscape(bool isEnable) {
  EnableButton(isEnable && !IsScene(SceneBase, SceneNames::UserRoom));
}

Task<> SideMenuDressUpButton::OpenAsync() {
  if (HasAccount()) sceneTransition().GoTo("Create");
  co_return;
}

}  // namespace Zorvan
