#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023GameStartItemController
    : public MasterController<MasterHalloween2023GameStartItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
