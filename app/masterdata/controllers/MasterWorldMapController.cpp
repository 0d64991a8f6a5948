#include "app/masterdata/controllers/MasterWorldMapController.h"

#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

Rows<const MasterWorldMap*> MasterWorldMapController::GetRecordsByWorldIdWhereIsOpen(
    int32_t worldId) const {
  return Data()
      .Where(&MasterWorldMap::WorldId, worldId)
      .Where([](const MasterWorldMap* map) {
        const DateTime now = ServerDateTime::Now();
        return map->OpenAt <= now && now < map->ClosesAt;
      })
      .OrderBy(&MasterWorldMap::Layer);
}

}  // namespace Zorvan
