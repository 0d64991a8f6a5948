#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterFloorStyleController : public MasterController<MasterFloorStyle> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
