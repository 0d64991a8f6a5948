#include "app/masterdata/controllers/MasterRoomWarpConditionController.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"

namespace Zorvan {

bool MasterRoomWarpConditionExtensions::IsSatisfied(const MasterRoomWarpCondition& condition) {
  constexpr int OwnsItem = 1;
  const CharacterData& player = *MainSystem::Instance()->PlayerData->User->CharacterData;
  return condition.Type != OwnsItem || player.ItemInventory.HaveItem(condition.Value1);
}

}  // namespace Zorvan
