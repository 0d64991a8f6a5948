/*
 * Turns a building area into the parameters of a scene and starts the change to it. The room is
 * asked for first, because its data names the custom room to load. Whatever way the player comes,
 * the parameters pass through the same check for a closed room.
 */
#include "app/world/building/BuildingAreaTransitionUtil.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/areas/CustomRooms.h"
#include "app/world/building/BuildingAreaExtensions.h"

namespace Zorvan {

Task<std::shared_ptr<BuildingScene::SceneParams>>
BuildingAreaTransitionUtil::CreateBuildingSceneParamAsync(BuildingArea buildingArea,
                                                          TransformPoint spawnPoint,
                                                          CancelToken token) {
  const auto room =
      co_await BuildingAreaExtensions::GetBuildingRoomWithFloorDataAsync(buildingArea, token);
  const auto customRoom =
      co_await CustomRooms::LoadAsync(room->buildingRoomData.LiverCustomRoomId, token);
  if (customRoom) {
    spawnPoint = CustomRooms::SpawnPointOf(customRoom);
  } else if (BuildingAreaExtensions::GetSceneAssetId(room->buildingArea()).empty()) {
    // Doors and lists outlast a performer's stay, and a room that was given up has no look.
    OkCancelDialog::ShowAreaClosedDialog(false);
    throw Canceled();
  }
  co_return std::make_shared<BuildingScene::SceneParams>(room, spawnPoint, customRoom);
}

Task<> BuildingAreaTransitionUtil::ToBuildingAreaAsync(BuildingArea buildingArea,
                                                       std::string liverCustomRoomId,
                                                       CancelToken token) {
  const auto customRoom = co_await CustomRooms::LoadAsync(liverCustomRoomId, token);
  // A first choice only. CreateBuildingSceneParamAsync loads the custom room that the fresh room
  // data names, and its point replaces this one; if the data names none, this point stays.
  const TransformPoint spawnPoint = customRoom
                                        ? CustomRooms::SpawnPointOf(customRoom)
                                        : BuildingAreaExtensions::SpawnTransformPoint(buildingArea);
  const auto params = co_await CreateBuildingSceneParamAsync(buildingArea, spawnPoint, token);
  MainSystem::Instance()->SceneTransition->GoTo<BuildingScene>(params);
}

}  // namespace Zorvan
