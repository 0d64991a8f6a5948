#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

class MasterSignageController : public MasterController<MasterSignage> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
