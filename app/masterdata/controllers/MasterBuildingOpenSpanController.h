#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"

namespace Zorvan {

class MasterBuildingOpenSpanController : public MasterController<MasterBuildingOpenSpan> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
