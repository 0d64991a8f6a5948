/*
 * Gives the MasterHalloween2023PlacementRestriction table its own controller type, with nothing
 * added to the lookups it inherits.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023PlacementRestrictionController
    : public MasterController<MasterHalloween2023PlacementRestriction> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
