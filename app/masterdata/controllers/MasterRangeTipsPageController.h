#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class MasterRangeTipsPageController : public MasterController<MasterRangeTipsPage> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
