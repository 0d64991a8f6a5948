/*
 * Explains a shut riddle room door in a dialog, using the first riddle recorded for the portal and
 * the player's detail of it.
 */
#include "app/events/riddle/room/RiddleRoomPortalData.h"

#include "app/events/riddle/room/RiddleRoomScene.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/tables/PortalTables.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

void RiddleRoomPortalData::ExplainWhyShut() const {
  const MasterRiddleRoomEvent* event =
      MasterDataManager::Current()
          .RiddleRoomEvent->GetRecordsByPortalId(MasterAreaPortal->Id)
          .FirstOrNone();
  if (!event) return;
  // The detail may be none; GetCanNotEnterErrorMessage then answers with the text for being
  // outside the event period.
  OkCancelDialog::Open({.Message = RiddleRoomScene::GetCanNotEnterErrorMessage(
                            JoinableEvents::Inventory().GetRiddleRoomByEventId(event->Id))});
}

}  // namespace Zorvan
