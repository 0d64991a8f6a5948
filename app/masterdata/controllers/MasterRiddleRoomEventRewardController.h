/*
 * Finds the riddle room rewards that belong to one group.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomEventRewardController : public MasterController<MasterRiddleRoomEventReward> {
 public:
  using MasterController::MasterController;

  // Several rewards may share a group; an id that no row has gives an empty result.
  Rows<const MasterRiddleRoomEventReward*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterRiddleRoomEventReward::GroupId, groupId);
  }
};

}  // namespace Zorvan
