#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomTipController : public MasterController<MasterRiddleRoomTip> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
