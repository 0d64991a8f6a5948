#include "app/masterdata/controllers/MasterAreaController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterWorldController.h"

namespace Zorvan {

Rows<const MasterArea*> MasterAreaController::GetRecordsByWorldId(int32_t worldId) const {
  return Data().Where(&MasterArea::WorldId, Decimal(worldId));
}

const MasterArea* MasterAreaController::TryGetRecordBySpawnPointGroup(
    int32_t spawnPointGroupId) const {
  return Data().FirstOrNone(&MasterArea::SpawnPointGroupId, spawnPointGroupId);
}

bool MasterAreaExtensions::IsOpen(const MasterArea& area) {
  return !area.CloseAt || ServerDateTime::Now() < *area.CloseAt;
}

const MasterWorld* MasterAreaExtensions::GetWorld(const MasterArea& area) {
  return MasterDataManager::Current().World->GetRecordById(area.WorldId.ToInt32());
}

}  // namespace Zorvan
