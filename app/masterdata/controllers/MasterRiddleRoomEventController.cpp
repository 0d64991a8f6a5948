#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"

namespace Zorvan {

const MasterArea* MasterRiddleRoomEventExtensions::TryGetAreaRecord(
    const MasterRiddleRoomEvent& event) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterAreaPortal* portal = master.AreaPortal->GetRecordById(event.AreaPortalId);
  return portal ? master.TryGetAreaRecordBySpawnPointId(portal->SpawnPointId) : nullptr;
}

}  // namespace Zorvan
