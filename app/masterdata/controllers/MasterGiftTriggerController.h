/*
 * Finds gift triggers by their group, and tells whether a user has one.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterGiftTriggerController : public MasterController<MasterGiftTrigger> {
 public:
  using MasterController::MasterController;

  Rows<const MasterGiftTrigger*> GetRecordsByGroupId(std::int32_t groupId) const {
    return Data().Where(&MasterGiftTrigger::GroupId, groupId);
  }
  // One row with this UserId is enough, whatever its group; a user without rows gives false.
  bool IsTriggerTarget(const String& userId) const {
    return Data().FirstOrNone(&MasterGiftTrigger::UserId, userId) != nullptr;
  }
};

}  // namespace Zorvan
