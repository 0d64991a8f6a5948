/*
 * Gives the MasterHalloween2023ZombiePurificationText table its own controller type, with nothing
 * added to the lookups it inherits.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023ZombiePurificationTextController
    : public MasterController<MasterHalloween2023ZombiePurificationText> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
