#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterLiveBreakController : public MasterController<MasterLiveBreak> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
