/*
 * Gives access to the riddle room events by portal and by target area, and turns their raw columns
 * into positions, terms and texts. The controller answers questions about the table, while the
 * extensions work on a single event. Area and term need other tables, so those two go through the
 * master data manager; the rest reads the event alone.
 */
#pragma once

#include "app/core/util/TransformPoint.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/RiddleRoomTables.h"

namespace Zorvan {

class MasterRiddleRoomEventController : public MasterController<MasterRiddleRoomEvent> {
 public:
  using MasterController::MasterController;

  // The basis of the search by area, which calls this once for each portal; an id without events
  // gives an empty result.
  Rows<const MasterRiddleRoomEvent*> GetRecordsByPortalId(int32_t portalId) const {
    return Data().Where(&MasterRiddleRoomEvent::AreaPortalId, portalId);
  }
  // Behind any of the portals that lead into the area.
  Rows<const MasterRiddleRoomEvent*> GetRecordsByTargetAreaId(int32_t areaId) const;
  // The films, and their host.
  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override;
};

struct MasterRiddleRoomEventExtensions {
  // The area behind the event's portal.
  static const MasterArea* TryGetAreaRecord(const MasterRiddleRoomEvent& event);
  // Throws when the event has no span.
  static Term OpenTerm(const MasterRiddleRoomEvent& event);

  // The columns are handed over as thousandths, so 1500 stands for 1.5.
  static Vector3 ExitPortalWorldPosition(const MasterRiddleRoomEvent& event) {
    return Placement::FromThousandths(event.ExitSpawnPointX, event.ExitSpawnPointY,
                                      event.ExitSpawnPointZ);
  }
  // Takes the rotation columns through Turn, not through FromThousandths as the position does.
  static Quaternion ExitPortalWorldRotation(const MasterRiddleRoomEvent& event) {
    return Placement::Turn(event.ExitSpawnPointRotationX, event.ExitSpawnPointRotationY,
                           event.ExitSpawnPointRotationZ);
  }
  // Puts the two conversions above together, so position and rotation come from the same event.
  static TransformPoint GetExitTransformPoint(const MasterRiddleRoomEvent& event) {
    return {ExitPortalWorldPosition(event), ExitPortalWorldRotation(event)};
  }

  // This and the two messages below leave the choice between the plain and the En column to
  // Localized.
  static const String& LocalizedName(const MasterRiddleRoomEvent& event) {
    return Localized(event.Name, event.NameEn);
  }
  static const String& LocalizedClearMessage(const MasterRiddleRoomEvent& event) {
    return Localized(event.ClearMessage, event.ClearMessageEn);
  }
  static const String& LocalizedFailMessage(const MasterRiddleRoomEvent& event) {
    return Localized(event.FailMessage, event.FailMessageEn);
  }
};

}  // namespace Zorvan
