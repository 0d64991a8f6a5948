#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomEventController : public MasterController<MasterRiddleRoomEvent> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
