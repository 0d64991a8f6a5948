/*
 * Hides itself in the scene it leads to, and switches to that scene when opened elsewhere.
 */
#include "app/room/myroom/SideMenuMyRoomButton.h"

#include "app/core/SceneTransitionManager.h"
#include "app/ui/global/SceneNames.h"

namespace Zorvan {

class MyRoomScene;

void SideMenuMyRoomButton::OnInitialize() {
  SetActive(!IsScene(SceneBase, SceneNames::MyRoom));
}

Task<> SideMenuMyRoomButton::OpenAsync() {
  sceneTransition().GoTo<MyRoomScene>();
  co_return;
}

}  // namespace Zorvan
