#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiverRankRoomGroupController : public MasterController<MasterLiverRankRoomGroup> {
 public:
  using MasterController::MasterController;

  Rows<const MasterLiverRankRoomGroup*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterLiverRankRoomGroup::GroupId, groupId);
  }
};

}  // namespace Zorvan
