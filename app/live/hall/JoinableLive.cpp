/*
 * Picks the show of a hall from the ids of those the player may join.
 */
#include "app/live/hall/JoinableLive.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

const MasterLive* FindJoinableLive(std::int32_t areaId, SpecialEventStatus status) {
  const MasterLiveController& lives = *MasterDataManager::Current().Live;
  for (const std::int32_t id : JoinableEvents::Inventory().GetJoinableLives(status)) {
    const MasterLive* live = lives.GetRecordById(id);
    // Ids without a master record and shows in other areas are passed over; the caller doesn't own
    // the record.
    if (live && live->AreaId == areaId) return live;
  }
  return nullptr;
}

}  // namespace Zorvan
