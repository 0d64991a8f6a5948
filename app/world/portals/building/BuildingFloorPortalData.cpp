/*
 * Gathers what a door inside a building shows and finds out where it leads. The constructor
 * settles the fixed facts, among them the building's setting and the signboard for this room. The
 * target is not known until BuildWarpParamAsync has run: Arrival picks the spawn point by kind of
 * door and room, and the scene param made from it becomes the target.
 */
#include "app/world/portals/building/BuildingFloorPortalData.h"

#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/world/WorldTexts.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/building/BuildingScene.h"

namespace Zorvan {

// The setting is looked up through buildingArea(), which reads buildingRoom, so buildingRoom must
// stay declared before buildingSetting.
BuildingFloorPortalData::BuildingFloorPortalData(BuildingDoor door)
    : areaPortal(door.AreaPortal),
      buildingRoom(std::move(door.Room)),
      buildingSetting(BuildingAreaExtensions::GetBuildingSetting(buildingArea())),
      portalType(door.Type),
      roomNumberOnFloor(door.RoomNumberOnFloor) {
  if (!buildingSetting) return;
  const auto signboards = buildingSetting->SignboardNpcIds();
  // Room numbers count from 1 and the list from 0: room 3 takes signboards[2]. Room number 0 gives
  // -1 and, like a number past the end, leaves the id at 0.
  const int index = BuildingAreaExtensions::GetRoomNumberOnFloor(buildingArea()) - 1;
  if (index >= 0 && index < std::ssize(signboards)) targetPosterNpcId = signboards[index];
}

Vector3 BuildingFloorPortalData::Position() const {
  return MasterAreaPortalExtensions::WorldPosition(*areaPortal);
}

Quaternion BuildingFloorPortalData::Rotation() const {
  return MasterAreaPortalExtensions::WorldRotation(*areaPortal);
}

float BuildingFloorPortalData::FloorPortalRadius() const {
  return static_cast<float>(areaPortal->Radius) / Constants::MasterDataUnit;
}

std::string BuildingFloorPortalData::streamRoomEnterPortalText() const {
  if (hasPortalText()) return buildingRoom.PortalText;
  return Texts::StreamRoomPortalText({buildingRoom.LiverCharacterName});
}

Task<> BuildingFloorPortalData::BuildWarpParamAsync(CancelToken token) {
  // Clears the result of a former call, so that a call without a param leaves the door unable to
  // warp.
  CanBeginWarp = false;
  if (isEntranceExit()) co_return;
  const SceneParamPtr param = co_await BuildingAreaTransitionUtil::CreateBuildingSceneParamAsync(
      buildingArea(), Arrival(), token);
  if (param) SetTarget(WarpTarget{SceneNameOf<BuildingScene>(), param});
}

// In a performer's own room that room says where visitors appear.
TransformPoint BuildingFloorPortalData::Arrival() const {
  if (isStreamRoomExit()) return GetStreamRoomExitSpawnPoint();
  if (!buildingRoom.LiverCustomRoomId.IsEmpty()) return {};
  return BuildingRoomDataExtensions::GetSpawnTransformPoint(buildingRoom);
}

TransformPoint BuildingFloorPortalData::GetStreamRoomExitSpawnPoint() const {
  // The number counts from 1 here too, so room 2 asks for index 1.
  const MasterSpawnPoint* exit = buildingSetting
                                     ? MasterBuildingSettingExtensions::GetExitSpawnPointAt(
                                           *buildingSetting, roomNumberOnFloor - 1)
                                     : nullptr;
  return exit ? MasterSpawnPointExtensions::TransformPoint(*exit)
              : BuildingRoomDataExtensions::GetSpawnTransformPoint(buildingRoom);
}

}  // namespace Zorvan
