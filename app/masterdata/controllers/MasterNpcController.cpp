#include "app/masterdata/controllers/MasterNpcController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcAiController.h"

namespace Zorvan {

const MasterNpcAi* MasterNpcExtensions::FindAIAction(const MasterNpc& npc, NPCActionType type) {
  return MasterDataManager::Current()
      .NpcAi->GetRecordsByGroup(npc.NpcAiGroupId)
      .Where(&MasterNpcAi::ActionId, type)
      .FirstOrNone();
}

}  // namespace Zorvan
