#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterRoomCategoryController : public MasterController<MasterRoomCategory> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
