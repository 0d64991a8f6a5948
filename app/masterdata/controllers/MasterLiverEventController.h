#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiverEventController : public MasterController<MasterLiverEvent> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
