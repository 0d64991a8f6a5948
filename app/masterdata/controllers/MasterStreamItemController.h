#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

class MasterStreamItemController : public MasterController<MasterStreamItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
