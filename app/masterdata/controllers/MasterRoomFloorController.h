/*
 * Opens the table of room floors, adding nothing to the base but its constructors.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterRoomFloorController : public MasterController<MasterRoomFloor> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
