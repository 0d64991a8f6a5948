#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiverRankRoomGroupController : public MasterController<MasterLiverRankRoomGroup> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
