#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterRoomWarpConditionController : public MasterController<MasterRoomWarpCondition> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
