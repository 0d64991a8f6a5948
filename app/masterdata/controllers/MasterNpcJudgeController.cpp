#include "app/masterdata/controllers/MasterNpcJudgeController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcJudgeConditionController.h"

namespace Zorvan {

Rows<const MasterNpcJudgeCondition*> MasterNpcJudgeExtensions::Conditions(
    const MasterNpcJudge& judge) {
  return MasterDataManager::Current().NpcJudgeCondition->GetRecordsByGroup(
      judge.NpcJudgeConditionGroupId);
}

}  // namespace Zorvan
