#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomEventController : public MasterController<MasterRiddleRoomEvent> {
 public:
  using MasterController::MasterController;

  Rows<const MasterRiddleRoomEvent*> GetRecordsByPortalId(int32_t portalId) const {
    return Data().Where(&MasterRiddleRoomEvent::AreaPortalId, portalId);
  }
};

struct MasterRiddleRoomEventExtensions {
  // The area behind the event's portal.
  static const MasterArea* TryGetAreaRecord(const MasterRiddleRoomEvent& event);
};

}  // namespace Zorvan
