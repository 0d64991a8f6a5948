/*
 * Gives indoor areas and stream rooms access to performers' rooms without knowing who keeps them:
 * the calls go to the functions of a registered Keeper. KeptBy has to come before any call that
 * reaches the keeper, as calling an empty std::function throws. A missing room is mostly answered
 * here, with null or an empty value, before the keeper is asked.
 */
#include "app/world/areas/CustomRooms.h"

#include "app/avatar/character/PlayerZone.h"
#include "app/core/scene/Stay.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/tables/StreamRoomTables.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

AppStatic<CustomRooms::Keeper> rooms;

}  // namespace

void CustomRooms::KeptBy(Keeper keeper) { *rooms = std::move(keeper); }

const MasterLiverRoomCustomizeSetting* CustomRooms::SettingOf(const Detail& room) {
  return room ? rooms->SettingOf(*room) : nullptr;
}

std::string CustomRooms::IdOf(const Detail& room) {
  return room ? rooms->IdOf(*room) : std::string();
}

Task<CustomRooms::Detail> CustomRooms::LoadAsync(std::string roomId, CancelToken token) {
  if (roomId.empty()) co_return nullptr;
  co_return co_await rooms->Load(roomId, token);
}

Task<CustomRooms::Detail> CustomRooms::RefreshAsync(Detail room, CancelToken token) {
  if (!room) co_return nullptr;
  const Detail newer = co_await rooms->FindUpdate(room, token);
  // No newer version means that the room at hand is still current, so a room that went in never
  // comes out as none.
  co_return newer ? newer : room;
}

Task<CustomRooms::Detail> CustomRooms::WaitForUpdateAsync(Detail room, CancelToken token) {
  co_return co_await rooms->WaitForUpdate(room, token);
}

void CustomRooms::WatchDoors(Ref<IndoorMainView> view) {
  for (const Ref<SceneObject>& door : rooms->Doors()) {
    // GetOrAdd reuses a zone that the door already has. The doors are asked for once, so one that
    // appears later is not watched.
    door->GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(view.Get(), [view] { view->AskToLeave(); });
  }
}

Task<CustomRooms::Detail> CustomRooms::WaitForReloadAsync(Detail room, CancelToken sceneLife) {
  const Stay stay;
  // Cancelled by whichever comes first, the end of the scene or the end of the stay.
  const CancelSource staying = CancelSource::Linked({sceneLife, stay.Token()});
  const Detail updated =
      co_await IndoorMainView::WaitForCustomRoomUpdateAsync(room, staying.Token());
  // A change of scene closes the notice too, and has a goal of its own.
  staying.Token().ThrowIfCanceled();
  co_return updated;
}

TransformPoint CustomRooms::SpawnPointOf(const Detail& room) {
  const MasterLiverRoomCustomizeSetting* setting = SettingOf(room);
  const auto* point =
      setting ? MasterDataManager::Current().SpawnPoint->GetRecordById(setting->SpawnPointId)
              : nullptr;
  // No room, no setting and no spawn point record all end in the default point.
  return point ? MasterSpawnPointExtensions::TransformPoint(*point) : TransformPoint();
}

}  // namespace Zorvan
