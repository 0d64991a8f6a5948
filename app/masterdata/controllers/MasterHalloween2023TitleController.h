#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023TitleController : public MasterController<MasterHalloween2023Title> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
