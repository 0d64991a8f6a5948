/*
 * Selects the tips of a riddle room that are open and gathers their pictures for an area change.
 * The events of the area come from the event controller, and each event names the tip group to
 * read.
 */
#include "app/masterdata/controllers/MasterRiddleRoomTipController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

Rows<const MasterRiddleRoomTip*> MasterRiddleRoomTipController::GetOpeningRecordsByGroupId(
    int32_t groupId) const {
  // Filters what GetRecordsByGroupId has already put in order.
  return GetRecordsByGroupId(groupId).Where(OpenTermExtension::WhenOpen);
}

Rows<String> MasterRiddleRoomTipController::GetAssetKeysOnAreaTransition(
    const MasterArea& area) const {
  return Manager.RiddleRoomEvent->GetRecordsByTargetAreaId(area.Id)
      .SelectMany([this](const MasterRiddleRoomEvent* event) {
        // Two events with the same tip group give the keys of that group twice.
        return GetOpeningRecordsByGroupId(event->RiddleRoomTipGroupId);
      })
      .Select([](const MasterRiddleRoomTip* tip) {
        return MasterRiddleRoomTipExtensions::LocalizedAssetId(*tip);
      });
}

}  // namespace Zorvan
