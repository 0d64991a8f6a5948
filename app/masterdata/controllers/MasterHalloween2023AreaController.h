/*
 * Gives the MasterHalloween2023Area table its own controller type, with nothing beyond the
 * inherited lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023AreaController : public MasterController<MasterHalloween2023Area> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
