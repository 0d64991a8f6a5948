#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiveRoomOpenSpanController : public MasterController<MasterLiveRoomOpenSpan> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
