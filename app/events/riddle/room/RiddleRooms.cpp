/*
 * Finds the riddle that belongs to an area, either one the player can join now or the next one to
 * start. Both searches combine master data with the player's inventory and return null when
 * nothing fits.
 */
#include "app/events/riddle/room/RiddleRooms.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/controllers/MasterRiddleRoomOpenSpanController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

const MasterRiddleRoomEvent* RiddleRooms::FindJoinable(std::int32_t areaId) {
  const MasterRiddleRoomEventController& events = *MasterDataManager::Current().RiddleRoomEvent;
  for (const std::int32_t id : JoinableEvents::Inventory().GetJoinableRiddleRooms()) {
    const MasterRiddleRoomEvent* event = events.GetRecordById(id);
    // An id without an event record, or an event without an area, is passed over.
    const MasterArea* area =
        event ? MasterRiddleRoomEventExtensions::TryGetAreaRecord(*event) : nullptr;
    if (area && area->Id == areaId) return event;
  }
  return nullptr;
}

const MasterRiddleRoomEvent* RiddleRooms::FindComing(std::int32_t areaId) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterRiddleRoomEvent* next = nullptr;
  DateTime begins = DateTime::MaxValue();
  for (const auto* event : master.RiddleRoomEvent->GetRecordsByTargetAreaId(areaId)) {
    const auto* span = master.RiddleRoomOpenSpan->GetRecordById(event->RiddleEventOpenSpanId);
    // A riddle needs both an open span and a detail in the player's inventory to count as coming.
    if (!span || !JoinableEvents::Inventory().GetRiddleRoomByEventId(event->Id)) continue;
    // Keeps the earliest start still ahead. At 10:00, with starts at 09:00, 14:00 and 12:00, the
    // first is skipped, the second taken and then replaced by the third. Of equal starts the first
    // listed stays.
    if (span->StartAt <= ServerDateTime::Now() || span->StartAt >= begins) continue;
    next = event;
    begins = span->StartAt;
  }
  return next;
}

}  // namespace Zorvan
