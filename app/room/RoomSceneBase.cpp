#include "app/room/RoomSceneBase.h"

#include "app/audio/SoundManager.h"
#include "app/room/build/CharacterRoomBuilder.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/world/interactables/InteractableObjectManager.h"

namespace Zorvan {

CharacterRoomDataManager& RoomSceneBase::roomDataManager() {
  return *RoomDataManagerProvider::GetManager<CharacterRoomDataManager>();
}

Task<> RoomSceneBase::BuildRoomAsync(std::string roomId, CancelToken token) {
  const auto detail = co_await roomDataManager().GetRoomDataAsync(roomId, token);
  _roomController =
      co_await std::make_shared<CharacterRoomBuilder>()->BuildRoomAsync(detail, token);
  _interactableObjectManager = Owner()->Add<InteractableObjectManager>();
  co_await _interactableObjectManager->InitializeAsync(_roomController->InteractableObjects(),
                                                       token);
}

void RoomSceneBase::PlayRoomMusic() {
  SoundManager::Current().PlayAreaSounds(Owner(), "bgm/0039_BGM_My_room.mp3", "");
}

}  // namespace Zorvan
