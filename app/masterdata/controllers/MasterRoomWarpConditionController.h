/*
 * Groups the conditions for a room warp and lets each be checked by itself.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PortalTables.h"

namespace Zorvan {

class MasterRoomWarpConditionController : public MasterController<MasterRoomWarpCondition> {
 public:
  // Compared with the Type column, so the number must stay in step with the table.
  enum Type { HaveTicket = 1 };

  using MasterController::MasterController;

  // Does not check the conditions; that is left to IsSatisfied.
  Rows<const MasterRoomWarpCondition*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterRoomWarpCondition::GroupId, groupId);
  }
};

struct MasterRoomWarpConditionExtensions {
  static bool IsSatisfied(const MasterRoomWarpCondition& condition);
};

}  // namespace Zorvan
