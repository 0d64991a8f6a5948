/*
 * Makes riddle rooms known to the area system by registering one entry for their area type. The
 * entry ties together the builder of the scene's parameters, the awaiter that times the gate and
 * the maker of the door's data. The builder asks RiddleRooms which riddle is joinable for the
 * destination, so entering depends on the player's inventory as well as on the master data.
 */
#include "app/events/riddle/room/RiddleRoomFeature.h"

#include "app/events/riddle/room/RiddleRoomGateAwaiter.h"
#include "app/events/riddle/room/RiddleRoomPortalData.h"
#include "app/events/riddle/room/RiddleRoomScene.h"
#include "app/events/riddle/room/RiddleRooms.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/masterdata/tables/PortalTables.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/areas/AreaKinds.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

namespace {

SceneParamPtr EnterableRiddleRoom(const AreaDestination& to) {
  const MasterRiddleRoomEvent* event = RiddleRooms::FindJoinable(to.Area.Id);
  if (!event) return nullptr;
  const auto room = JoinableEvents::Inventory().GetRiddleRoomByEventId(event->Id);
  // A LastClearedAt that equals a default DateTime means not yet cleared; any other value makes
  // IsCleared true.
  return std::make_shared<RiddleRoomScene::SceneParams>(to.Area, to.Pose, event,
                                                        room->LastClearedAt != DateTime());
}

std::shared_ptr<AreaPortalData> DoorOf(const MasterAreaPortal* row, const MasterArea* destination) {
  return std::make_shared<RiddleRoomPortalData>(
      row, destination,
      MasterDataManager::Current().ExclusiveLoading->GetRecordByAreaPortalId(row->Id));
}

}  // namespace

void AddRiddleRoomFeature() {
  AreaKinds::Add<RiddleRoomScene>({.Type = EnumAreaType::RIDDLE_ROOM,
                                   .BuildParam = EnterableRiddleRoom,
                                   .Gate = std::make_shared<RiddleRoomGateAwaiter>(),
                                   .Door = DoorOf});
}

}  // namespace Zorvan
