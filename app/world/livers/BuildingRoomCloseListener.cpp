/*
 * Leads the player out of a stream room once it is no longer used as it was on entry. SetData
 * stores the room and begins the checks; the overrides tell the base whether to watch, whether the
 * room is still in use and how to leave it.
 */
#include "app/world/livers/BuildingRoomCloseListener.h"

#include <algorithm>

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/ops/building/BuildingArea.h"
#include "app/api/ops/building/BuildingRecords.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingScene.h"
#include "app/world/portals/building/BuildingFloorPortalController.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void BuildingRoomCloseListener::SetData(Box<BuildingArea> buildingArea, std::string ownRoomId) {
  // Without an area no check begins here, so the overrides can read _buildingArea without testing
  // it.
  if (!buildingArea) return;
  _buildingArea = std::move(buildingArea);
  _ownRoomId = std::move(ownRoomId);
  DoInitialCheckIsIsNeedsForceDisplacementObserve().Forget();
}

Task<bool> BuildingRoomCloseListener::IsNeedsForceDisplacementObserve() {
  co_return _buildingArea->BuildingAreaType == EnumBuildingAreaType::STREAM_ROOM;
}

// In another style, or as the performer's own, it is not the room any more that the player has
// entered.
Task<bool> BuildingRoomCloseListener::IsLiveRoomInUseNow() {
  // Copied before the request, so the answer is compared with the room that was asked about, even
  // if SetData is called during the wait.
  const Box<BuildingArea> entered = _buildingArea;
  const std::string ownRoomId = _ownRoomId;
  const BuildingRoomListResponse floor =
      co_await NetworkClientArea::Current().RequestBuildingRoomListAsync(
          {entered->MasterBuildingId, entered->FloorNumber});
  co_return std::ranges::any_of(floor.Rooms, [&](const BuildingRoomData& room) {
    return room.BuildingArea == entered && room.LiverCustomRoomId == ownRoomId &&
           BuildingRoomDataExtensions::IsUsingLiveRoom(room);
  });
}

void BuildingRoomCloseListener::ExitLiveRoom() {
  SceneManager& scenes = App::Current().Scenes();
  // The room's own exit door is preferred, then the building scene's way out; with neither, the
  // player goes to their own room.
  for (const auto* door : scenes.FindAll<BuildingFloorPortalController>()) {
    if (door->Data && door->Data->isStreamRoomExit()) return LeaveByAsync(door->Data).Forget();
  }
  auto* scene = scenes.FindFirst<BuildingScene>();
  scene ? scene->LeaveRoomAsync().Forget() : GoToOwnRoom();
}

// The shared pointer keeps the portal data alive through the wait, even if the door goes.
Task<> BuildingRoomCloseListener::LeaveByAsync(std::shared_ptr<BuildingFloorPortalData> door) {
  const bool isBuilt = co_await WithoutCancel(door->BuildWarpParamAsync({}));
  if (IsDestroyed()) co_return;
  // A door that can't be used must not keep the player in a closed room, so both failures end in
  // their own room.
  if (!isBuilt || !door->CanBeginWarp) co_return GoToOwnRoom();
  GoThereOrHome({door->TargetScene, door->TargetSceneParam}, {.IsForced = true}, LifeToken());
}

}  // namespace Zorvan
