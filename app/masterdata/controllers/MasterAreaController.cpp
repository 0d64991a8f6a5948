/*
 * Finds areas by world or by spawn point group, and lists the keys of their motion button assets,
 * for one area or for the whole table.
 */
#include "app/masterdata/controllers/MasterAreaController.h"

namespace Zorvan {

Rows<const MasterArea*> MasterAreaController::GetRecordsByWorldId(int32_t worldId) const {
  // The column is a Decimal, so the id is turned into one before they are compared.
  return Data().Where(&MasterArea::WorldId, Decimal(worldId));
}

const MasterArea* MasterAreaController::TryGetRecordBySpawnPointGroup(
    int32_t spawnPointGroupId) const {
  return Data().FirstOrNone(&MasterArea::SpawnPointGroupId, spawnPointGroupId);
}

Rows<String> MasterAreaController::GetAssetKeysOnAreaTransition(const MasterArea& area) const {
  // The key is copied into the rows, which may be walked when the area is gone.
  return Rows<String>([key = area.AreaMotionButtonAssetId](const auto& visitor) { visitor(key); });
}

Rows<String> MasterAreaController::GetAllAssetKeys() const {
  return Data().Select(&MasterArea::AreaMotionButtonAssetId);
}

}  // namespace Zorvan
