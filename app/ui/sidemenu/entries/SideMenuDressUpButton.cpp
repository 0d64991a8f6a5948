/*
 * Leads to the "Create" scene if the user has an account, and starts disabled in the user room
 * scene.
 */
#include "app/ui/sidemenu/entries/SideMenuDressUpButton.h"

#include "app/core/SceneTransitionManager.h"
#include "app/ui/global/SceneNames.h"

namespace Zorvan {

void SideMenuDressUpButton::OnInitialize() {
  AccountTypeMenuButtonBase::OnInitialize();
  EnableButton(!IsScene(SceneBase, SceneNames::UserRoom));
}

Task<> SideMenuDressUpButton::OpenAsync() {
  if (HasAccount()) sceneTransition().GoTo("Create");
  co_return;
}

}  // namespace Zorvan
