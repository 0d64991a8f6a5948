#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterZonePortalController : public MasterController<MasterZonePortal> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
