/*
 * Runs what scenes in a user's room have in common. BuildRoomAsync loads the room's detail, builds
 * its objects, hands the usable ones to the interactable manager and starts a loop that keeps the
 * sky up to date. WatchDoors reads the doors of the built room, so the build has to be finished
 * before it is called. A door walked into leads to GoOutAsync, which looks for an open place, may
 * ask the player first, and then warps.
 */
#include "app/room/RoomSceneBase.h"

#include "app/audio/SoundManager.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterTransportMenuController.h"
#include "app/room/build/CharacterRoomBuilder.h"
#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/RoomDataManagerProvider.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// 300 seconds, so the sky trails a change of day and night by about that long at most.
constexpr double SkySeconds = 5 * 60;

// The first place of the move menu that can be entered now.
std::optional<WarpTarget> WayOut(const MasterDataManager& master) {
  for (const MasterTransportMenu* place :
       master.TransportMenu->Data().Where(OpenTermExtension::WhenOpen)) {
    // An open menu entry is not enough: its spawn point must also belong to an area that is open
    // now.
    const MasterArea* area = master.TryGetAreaRecordBySpawnPointId(place->SpawnPointId);
    if (!area || !MasterAreaExtensions::IsOpen(*area)) continue;
    if (auto way = WarpParamsBuilder::TryBuildWarpParam(place->SpawnPointId)) return way;
  }
  return std::nullopt;
}

}  // namespace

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
  // Not awaited, because the loop has no exit of its own and the build would never return.
  FollowTheSkyAsync().Forget();
}

Task<> RoomSceneBase::FollowTheSkyAsync() {
  while (true) {
    co_await Delay(SkySeconds, LifeToken());
    _roomController->UpdateSkybox();
  }
}

void RoomSceneBase::WatchDoors() {
  for (const Ref<SceneObject>& door : _roomController->Doors) {
    door->GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(this, [this] { GoOutAsync().Forget(); });
  }
}

Task<> RoomSceneBase::GoOutAsync() {
  const std::optional<WarpTarget> way = WayOut(MasterDataManager::Current());
  // The flag is set only when there is a way out. Another door event during the question or the
  // warp finds it true and ends here, so that only one departure is under way.
  if (!way || std::exchange(_isGoingOut, true)) co_return;
  if (const std::string question = QuestionAtTheDoor(); !question.empty()) {
    const auto answer = co_await OkCancelDialog::OpenAsync(
        {.DialogType = OkCancelDialog::OK_Cancel, .Message = question}, LifeToken());
    _isGoingOut = answer.SelectOK;
    if (!_isGoingOut) co_return;
  }
  // The warp may outlast the scene, so the callback holds a Ref and tests it before it lets the
  // doors work again.
  way->Go({.OnCanceled = [scene = Ref(this)](const std::string&, const SceneParamPtr&) {
    if (scene) scene->_isGoingOut = false;
  }});
}

void RoomSceneBase::PlayRoomMusic() {
  SoundManager::Current().PlayAreaSounds(Owner(), "bgm/0039_BGM_My_room.mp3", "");
}

}  // namespace Zorvan
