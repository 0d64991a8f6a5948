#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"

namespace Zorvan {

class MasterBuildingSettingController : public MasterController<MasterBuildingSetting> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
