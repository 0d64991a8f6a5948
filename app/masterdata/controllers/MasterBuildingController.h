#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"

namespace Zorvan {

class MasterBuildingController : public MasterController<MasterBuilding> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
