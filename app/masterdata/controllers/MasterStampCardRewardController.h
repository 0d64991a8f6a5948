#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterStampCardRewardController : public MasterController<MasterStampCardReward> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
