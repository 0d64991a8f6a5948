/*
 * Finds the riddle room events that lie behind the portals into an area, and the assets to have
 * ready when the player moves there. The way goes from the area to its portals, and from each
 * portal to its events. The extensions go the other way, from one event to its area, and also look
 * up the term in a table of its own.
 */
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"

#include <stdexcept>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterRiddleRoomOpenSpanController.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

namespace {

// One of them brings all that the host says and shows.
constexpr const char* HostAssets = "AIFlashAnswerCollection.data";

}  // namespace

Rows<const MasterRiddleRoomEvent*> MasterRiddleRoomEventController::GetRecordsByTargetAreaId(
    int32_t areaId) const {
  const auto portals = Manager.GetAreaPortalRecordsByTargetAreaId(areaId);
  // An area without a portal entry gives no events, and so no asset keys either.
  if (!portals) return {};
  // The events come portal by portal, not in the order of the event table.
  return portals->SelectMany(
      [this](const MasterAreaPortal* portal) { return GetRecordsByPortalId(portal->Id); });
}

Rows<String> MasterRiddleRoomEventController::GetAssetKeysOnAreaTransition(
    const MasterArea& area) const {
  return GetRecordsByTargetAreaId(area.Id).SelectMany([](const MasterRiddleRoomEvent* event) {
    // Each event adds three keys, so two events give six, with the host's key among them twice.
    return std::vector<String>{event->TutorialMovieAssetId, event->EndMovieAssetId, HostAssets};
  });
}

const MasterArea* MasterRiddleRoomEventExtensions::TryGetAreaRecord(
    const MasterRiddleRoomEvent& event) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterAreaPortal* portal = master.AreaPortal->GetRecordById(event.AreaPortalId);
  // Null when the event's portal id matches no row; callers have to check for it.
  return portal ? master.TryGetAreaRecordBySpawnPointId(portal->SpawnPointId) : nullptr;
}

Term MasterRiddleRoomEventExtensions::OpenTerm(const MasterRiddleRoomEvent& event) {
  const auto* span = MasterDataManager::Current().RiddleRoomOpenSpan->Data().FirstOrNone(
      &MasterRiddleRoomOpenSpan::Id, event.RiddleEventOpenSpanId);
  // An event must refer to an existing span, so a missing one is an error and not an open or
  // closed term.
  if (!span) throw std::runtime_error("riddle room " + std::to_string(event.Id) + " has no span");
  return {span->StartAt, span->EndAt};
}

}  // namespace Zorvan
