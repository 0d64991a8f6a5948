/*
 * Gives the building floors the common table lookups and adds none of its own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"

namespace Zorvan {

class MasterBuildingFloorController : public MasterController<MasterBuildingFloor> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
