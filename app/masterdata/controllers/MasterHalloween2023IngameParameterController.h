#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023IngameParameterController
    : public MasterController<MasterHalloween2023IngameParameter> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
