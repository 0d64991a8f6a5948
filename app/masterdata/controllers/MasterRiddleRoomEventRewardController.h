#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomEventRewardController : public MasterController<MasterRiddleRoomEventReward> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
