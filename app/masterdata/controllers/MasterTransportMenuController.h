#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterTransportMenuController : public MasterController<MasterTransportMenu> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
