/*
 * Leads from the side menu to the room editor. The button is off in the UserRoom scene, and
 * without an account the opening ends as cancelled before any scene change.
 */
#include "app/room/editor/ui/SideMenuMyRoomCustomizeButton.h"

#include "app/core/SceneTransitionManager.h"
#include "app/room/editor/MyRoomCustomizeScene.h"
#include "app/ui/global/SceneNames.h"

namespace Zorvan {

void SideMenuMyRoomCustomizeButton::OnInitialize() {
  AccountTypeMenuButtonBase::OnInitialize();
  EnableButton(!IsScene(SceneBase, SceneNames::UserRoom));
}

Task<> SideMenuMyRoomCustomizeButton::OpenAsync() {
  if (!HasAccount()) throw Canceled();
  sceneTransition().GoTo<MyRoomCustomizeScene>(
      std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::CharacterRoom));
  co_return;
}

}  // namespace Zorvan
