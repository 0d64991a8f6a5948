/*
 * Gives the MasterHalloween2023Zombie table its own controller type, with nothing beyond the
 * inherited lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023ZombieController : public MasterController<MasterHalloween2023Zombie> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
