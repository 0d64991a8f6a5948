#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterAreaPortalController : public MasterController<MasterAreaPortal> {
 public:
  using MasterController::MasterController;

  Rows<const MasterAreaPortal*> GetRecordsBySpawnPointId(int32_t spawnPointId) const {
    return Data().Where(&MasterAreaPortal::SpawnPointId, spawnPointId);
  }
};

}  // namespace Zorvan
