#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiveRoomController : public MasterController<MasterLiveRoom> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
