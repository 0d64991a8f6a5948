/*
 * Checks a single room warp condition against the player's data.
 */
#include "app/masterdata/controllers/MasterRoomWarpConditionController.h"

#include "app/core/PlayerDataManager.h"

namespace Zorvan {

bool MasterRoomWarpConditionExtensions::IsSatisfied(const MasterRoomWarpCondition& condition) {
  // The item is looked up for HaveTicket alone; other types count as satisfied.
  return condition.Type != MasterRoomWarpConditionController::HaveTicket ||
         PlayerDataManager::Current().HasItem(condition.Value1);
}

}  // namespace Zorvan
