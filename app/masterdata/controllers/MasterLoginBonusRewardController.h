#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterLoginBonusRewardController : public MasterController<MasterLoginBonusReward> {
 public:
  using MasterController::MasterController;

  Rows<const MasterLoginBonusReward*> GetRecordsByGroupId(int32_t id) const {
    return Data().Where(&MasterLoginBonusReward::GroupId, id);
  }
};

}  // namespace Zorvan
