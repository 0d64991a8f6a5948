/*
 * Gives the MasterHalloween2023Event table its own controller type, with nothing beyond the
 * inherited lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023EventController : public MasterController<MasterHalloween2023Event> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
