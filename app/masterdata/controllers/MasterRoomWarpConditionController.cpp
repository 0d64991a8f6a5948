#include "app/masterdata/controllers/MasterRoomWarpConditionController.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"

namespace Zorvan {

bool MasterRoomWarpConditionExtensions::IsSatisfied(const MasterRoomWarpCondition& condition) {
  return condition.Type != MasterRoomWarpConditionController::HaveTicket ||
         MainSystem::Instance()->PlayerData->HasItem(condition.Value1);
}

}  // namespace Zorvan
