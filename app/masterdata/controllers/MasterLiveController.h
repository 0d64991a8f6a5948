#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterLiveController : public MasterController<MasterLive> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
