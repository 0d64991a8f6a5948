/*
 * Finds the share card rewards of one group.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterShareCardRewardController : public MasterController<MasterShareCardReward> {
 public:
  using MasterController::MasterController;

  // Rows may share a group; an id that no row has gives an empty result.
  Rows<const MasterShareCardReward*> GetRecordsByGroupId(std::int32_t groupId) const {
    return Data().Where(&MasterShareCardReward::GroupId, groupId);
  }
};

}  // namespace Zorvan
