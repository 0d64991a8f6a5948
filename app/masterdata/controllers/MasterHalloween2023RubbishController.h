/*
 * Gives the MasterHalloween2023Rubbish table its own controller type, with nothing beyond the
 * inherited lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023RubbishController : public MasterController<MasterHalloween2023Rubbish> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
