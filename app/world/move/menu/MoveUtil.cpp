/*
 * Looks the spawn point up in the master data and shows the closed dialog if its area is not open.
 * An unknown id is not refused: the answer is false and onRead is never called.
 */
#include "app/world/move/menu/MoveUtil.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

bool RefuseClosedArea(std::int32_t spawnPointId, std::function<void()> onRead) {
  const auto* spawnPoint = MasterDataManager::Current().SpawnPoint->GetRecordById(spawnPointId);
  if (!spawnPoint || MasterSpawnPointExtensions::IsOpenArea(*spawnPoint)) return false;
  OkCancelDialog::ShowAreaClosedDialog(false, std::move(onRead));
  return true;
}

}  // namespace Zorvan
