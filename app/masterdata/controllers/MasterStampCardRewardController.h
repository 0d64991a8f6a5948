/*
 * Finds the stamp card rewards of one group.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterStampCardRewardController : public MasterController<MasterStampCardReward> {
 public:
  using MasterController::MasterController;

  // Takes a plain id, so a card's optional reward group must be checked before the call.
  Rows<const MasterStampCardReward*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterStampCardReward::GroupId, groupId);
  }
};

}  // namespace Zorvan
