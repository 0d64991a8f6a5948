/*
 * Offers the move menu from the side menu, except where the button's scene is named UserRoom.
 * Without a SceneBase the button stays enabled.
 */
#include "app/world/move/menu/SideMenuMoveButton.h"

#include "app/core/SceneMainBase.h"
#include "app/world/move/menu/MoveMenuView.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void SideMenuMoveButton::OnInitialize() {
  EnableButton(!SceneBase || SceneBase->Owner()->GetScene()->Name() != "UserRoom");
}

Task<> SideMenuMoveButton::OpenAsync() {
  return OpenViewAsync<MoveMenuView>();
}

}  // namespace Zorvan
