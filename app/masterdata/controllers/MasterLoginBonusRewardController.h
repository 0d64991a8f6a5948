#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterLoginBonusRewardController : public MasterController<MasterLoginBonusReward> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
