#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcJudgeConditionController : public MasterController<MasterNpcJudgeCondition> {
 public:
  using MasterController::MasterController;

  Rows<const MasterNpcJudgeCondition*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterNpcJudgeCondition::GroupId, groupId);
  }
};

}  // namespace Zorvan
