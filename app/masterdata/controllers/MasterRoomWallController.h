#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterRoomWallController : public MasterController<MasterRoomWall> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
