/*
 * Runs the room editor as a scene: it makes the controller for the requested kind of room, loads
 * the room into it and then opens the main view on it. The controller is shared with the view, and
 * FormatAsync passes the scene's end on to it.
 */
#include "app/room/editor/MyRoomCustomizeScene.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/audio/SoundManager.h"
#include "app/core/scene/GlobalUISetting.h"
#include "app/room/editor/CustomizeCharacterRoomController.h"
#include "app/room/editor/CustomizeLiverCustomRoomController.h"
#include "app/room/editor/ui/MyRoomCustomizeMainView.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

std::shared_ptr<CustomizeRoomController> MyRoomCustomizeScene::CreateCustomizeRoomController(
    RoomType roomType) {
  switch (roomType) {
    case RoomType::CharacterRoom:
      return std::make_shared<CustomizeCharacterRoomController>();
    case RoomType::LiverCustomRoom:
      return std::make_shared<CustomizeLiverCustomRoomController>();
  }
  // Reached only by a value outside the cases above; InitializeAsync turns the null into a
  // cancellation.
  return nullptr;
}

Task<> MyRoomCustomizeScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = std::dynamic_pointer_cast<const SceneParams>(param);
  if (params) _customizeRoomController = CreateCustomizeRoomController(params->RoomType);
  if (!_customizeRoomController) throw Canceled();
  // A gift or another phone may have brought furniture.
  co_await OrNone(NetworkClientItem::Current().RequestItemInventory(RequestLevel::Silent, token),
                  token);
  // Comes before the view, which is handed this controller: accessors such as RoomName read the
  // loaded detail without a check.
  co_await _customizeRoomController->InitializeAsync(token);
  co_await viewManager().ChangeViewAsync<MyRoomCustomizeMainView>({_customizeRoomController}, {},
                                                                  token);
  SoundManager::Current().PlayAreaSounds(Owner(), "bgm/0039_BGM_My_room.mp3", "");
}

Task<> MyRoomCustomizeScene::FormatAsync(CancelToken token) {
  // There is no controller if InitializeAsync was cancelled at its first check.
  if (_customizeRoomController) co_await _customizeRoomController->FormatAsync(token);
}

std::optional<GlobalUISetting> MyRoomCustomizeScene::GetGlobalUISetting() {
  return GlobalUISetting();
}

}  // namespace Zorvan
