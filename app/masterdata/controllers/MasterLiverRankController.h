#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiverRankController : public MasterController<MasterLiverRank> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
