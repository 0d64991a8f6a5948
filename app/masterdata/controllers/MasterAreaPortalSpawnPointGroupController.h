#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterAreaPortalSpawnPointGroupController
    : public MasterController<MasterAreaPortalSpawnPointGroup> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
