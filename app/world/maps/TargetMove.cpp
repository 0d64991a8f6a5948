/*
 * Brings the player straight to a navigation target, choosing the way by what the target has: an
 * area, or else a building room. A closed goal ends in a notice instead. Live rooms, building
 * rooms and other areas are reached by a change of scene, and only a target in the player's
 * present area is reached by moving the character within it. The work runs on after Go has
 * returned, so the coroutines take their data by value.
 */
#include "app/world/maps/TargetMove.h"

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/ops/area/AreaRecords.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/world/areas/NavigationTarget.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/building/BuildingRoomWithFloorData.h"
#include "app/world/interactables/StandUp.h"
#include "app/world/livers/LiveRoomAreaMoveUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

namespace {

// The order matters: the asking screen leaves first, then all dialogs are closed, and only then
// does the notice open, since it would otherwise be closed along with them.
Task<> TellOfClosedAreaAsync(Task<> leaving) {
  co_await leaving;
  MainSystem::Instance()->Dialog->CloseDialogAll();
  OkCancelDialog::ShowAreaClosedDialog(false,
                                       [] { SharedScreen<SignageLiverListParam>::Open(); });
}

Task<> GoIntoBuildingAsync(BuildingArea area) {
  const auto room = co_await BuildingAreaExtensions::GetBuildingRoomWithFloorDataAsync(area);
  co_await BuildingAreaTransitionUtil::ToBuildingAreaAsync(
      area, room->buildingRoomData.LiverCustomRoomId);
}

// Its performer may have brought a room of her own.
Task<> GoIntoLiveRoomAsync(std::int32_t areaId) {
  const auto rooms = co_await NetworkClientArea::Current().RequestAreaLiverRoomGetAsync({areaId});
  // With no room in the answer the id is an empty string; otherwise the first entry decides.
  LiveRoomAreaMoveUtil::MoveAreaInner(areaId, nullptr,
                                      rooms.empty() ? "" : rooms[0].LiverCustomRoomId.Str());
}

void GoToArea(const MasterArea& area, const NavigationTarget& target,
              const std::function<Task<>()>& leave) {
  // Tested before the comparison with the current area, so a live room is entered through its own
  // request even if the player's area has the same id.
  if (MasterAreaExtensions::IsLiveRoom(area)) return GoIntoLiveRoomAsync(area.Id).Forget();
  const PlayerDataManager& player = PlayerDataManager::Current();
  if (area.Id == player.CurrentAreaId() && player.PlayerCharacter) {
    // Read before `leave` runs, because closing the asking screen may also drop the target that
    // this reference points to.
    const Vector3 place = target.worldPosition();
    leave().Forget();
    MainSystem::Instance()->Dialog->CloseDialogAll();
    StandUp();
    // Only the place changes; the character keeps the direction it was facing.
    player.PlayerCharacter->AvatarController()->Warp(place,
                                                     player.PlayerCharacter->Owner()->Rotation());
  } else if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(area.DefaultSpawnPointId)) {
    warp->Go();
  }
}

}  // namespace

void TargetMove::Go(const NavigationTarget& target, const std::function<Task<>()>& leave) {
  const MasterArea* area = target.area();
  const Box<BuildingArea> room = target.buildingArea();
  // The area whose opening is checked: the target's own if it has one, otherwise the one its
  // building room belongs to. With neither, this is null and Go does nothing, not even call
  // `leave`.
  const MasterArea* way = area || !room ? area : BuildingAreaExtensions::GetArea(*room);
  if (way && !MasterAreaExtensions::IsOpen(*way)) return TellOfClosedAreaAsync(leave()).Forget();
  if (area) return GoToArea(*area, target, leave);
  if (room) GoIntoBuildingAsync(*room).Forget();
}

}  // namespace Zorvan
