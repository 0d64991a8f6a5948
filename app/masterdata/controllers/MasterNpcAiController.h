#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcAiController : public MasterController<MasterNpcAi> {
 public:
  using MasterController::MasterController;

  // The rows of a script, in their order.
  Rows<const MasterNpcAi*> GetRecordsByGroup(const String& groupId) const {
    return Data().Where(&MasterNpcAi::NpcAiGroupId, groupId);
  }
};

struct MasterNpcAiExtensions {
  static NPCActionType ActionType(const MasterNpcAi& row) { return row.ActionId; }
};

}  // namespace Zorvan
