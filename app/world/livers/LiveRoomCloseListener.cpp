#include "app/world/livers/LiveRoomCloseListener.h"

#include "app/api/facade/NetworkClientArea.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterLiveRoomController.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

void LiveRoomCloseListener::SetArea(Box<MasterArea> area) {
  if (!area) return;
  _area = std::move(area);
  DoInitialCheckIsIsNeedsForceDisplacementObserve().Forget();
}

Task<bool> LiveRoomCloseListener::IsLiveRoomInUseNow() {
  return NetworkClientArea::Current().IsInUsedAreaAsync(_area->Id);
}

void LiveRoomCloseListener::ExitLiveRoom() {
  const MasterLiveRoom* room = MasterAreaExtensions::GetLiveRoom(*_area);
  if (!room) return GoToOwnRoom();
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(
      room->EntrancePortalAreaId, MasterLiveRoomExtensions::ExitPortalDestinationSpawnPoint(*room));
  warp ? warp->Go({.IsForced = true}) : GoToOwnRoom();
}

}  // namespace Zorvan
