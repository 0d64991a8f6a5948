/*
 * Places the street doors of those buildings whose entrance lies in the given area, one after
 * another.
 */
#include "app/world/portals/building/BuildingPortalFactory.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/world/livers/LiverSessionManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> BuildingPortalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  // Comes before the doors, since each looks for on-stream sessions as soon as it becomes visible.
  co_await OrNone(LiverSessionManager::Current().ReloadLiversIfNeeded(token), token);
  const auto buildings =
      MasterDataManager::Current().Building->GetRecordsByEntranceAreaId(area->Id);
  for (const MasterBuilding* building : buildings) {
    const auto data = std::make_shared<BuildingPortalData>(building);
    // The controller reads CurrentCourse without a check, so a building with no course now or
    // ahead gets no door.
    if (!data->IsFinished()) co_await PlaceAsync(data, token);
  }
}

}  // namespace Zorvan
