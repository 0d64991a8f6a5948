#include "app/world/portals/area/AreaPortalFactory.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/portals/area/CommonAreaPortalData.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

// None for a row that leads nowhere.
std::shared_ptr<AreaPortalData> DataOf(const MasterAreaPortal* row) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterArea* destination = master.TryGetAreaRecordBySpawnPointId(row->SpawnPointId);
  if (!destination) return nullptr;
  const AreaKind* kind = AreaKinds::Find(destination->Type);
  if (kind && kind->Door) return kind->Door(row, destination);
  return std::make_shared<CommonAreaPortalData>(
      row, destination, master.ExclusiveLoading->GetRecordByAreaPortalId(row->Id));
}

}  // namespace

Task<> AreaPortalFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const MasterArea* area = handler->DataAs<MasterArea>();
  if (!area) co_return;
  co_await OrNone(LiverSessionManager::Current().ReloadLiversIfNeeded(token), token);
  const auto rows =
      mainSystem->MasterData->AreaPortal->GetRecordsByGroup(area->AreaWarpGateGroupId);
  for (const MasterAreaPortal* row : rows) {
    if (OpenTermExtension::IsClose(*row)) continue;
    if (const auto data = DataOf(row)) co_await PlaceAsync(data, token);
  }
}

}  // namespace Zorvan
