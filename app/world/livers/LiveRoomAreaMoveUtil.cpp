/*
 * Turns the server's answer about a streaming place into a change of scene. Its values choose one
 * of three ways: a master area alone, a master area with a performer's custom room, or an area
 * inside a building. The first is a warp worked out on the spot; the other two run as tasks that
 * nobody waits for, so the caller doesn't learn when they end. On the two ways through a master
 * area, a record that isn't found ends the move silently.
 */
#include "app/world/livers/LiveRoomAreaMoveUtil.h"

#include "app/api/ops/building/BuildingArea.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/masterdata/controllers/MasterLiverRoomCustomizeSettingController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/world/areas/CustomRooms.h"
#include "app/world/areas/scenes/IndoorScene.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

void LiveRoomAreaMoveUtil::MoveAreaInner(std::int32_t masterAreaId,
                                         const Box<BuildingArea>& buildingArea,
                                         const std::string& liverCustomRoomId) {
  // Id 0 stands for no master area, and a master area wins over a building: area 12 with an empty
  // room id goes to MoveToOtherArea even if a building area came along.
  if (masterAreaId != 0) {
    if (liverCustomRoomId.empty()) return MoveToOtherArea(masterAreaId);
    MoveToCustomRoomOtherArea(masterAreaId, liverCustomRoomId).Forget();
  } else if (buildingArea && buildingArea->Id != 0) {
    BuildingAreaTransitionUtil::ToBuildingAreaAsync(*buildingArea, liverCustomRoomId).Forget();
  }
}

void LiveRoomAreaMoveUtil::MoveToOtherArea(std::int32_t masterAreaId) {
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(masterAreaId);
  const MasterLiveRoom* room = area ? MasterAreaExtensions::GetLiveRoom(*area) : nullptr;
  if (!room) return;
  const TransformPoint pose = MasterLiveRoomExtensions::EntrancePortalDestinationSpawnPoint(*room);
  if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(*area, pose)) warp->Go();
}

// The room id is taken by value, as the task can outlive the caller's string.
Task<> LiveRoomAreaMoveUtil::MoveToCustomRoomOtherArea(std::int32_t masterAreaId,
                                                       std::string liverCustomRoomId) {
  const CustomRooms::Detail room = co_await CustomRooms::LoadAsync(liverCustomRoomId, {});
  const MasterLiverRoomCustomizeSetting* setting = CustomRooms::SettingOf(room);
  if (!setting) co_return;
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterArea* area = master.Area->GetRecordById(masterAreaId);
  // The setting of the custom room, not the entrance portal of the area, says where the player
  // appears.
  const MasterSpawnPoint* spawn = master.SpawnPoint->GetRecordById(setting->SpawnPointId);
  if (!area || !spawn) co_return;
  MainSystem::Instance()->SceneTransition->GoTo<IndoorScene>(
      std::make_shared<IndoorScene::SceneParams>(
          *area, MasterSpawnPointExtensions::TransformPoint(*spawn), room));
}

}  // namespace Zorvan
