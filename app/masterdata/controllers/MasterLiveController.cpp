/*
 * Builds a show's terms from its times and its break rows, and from these finds the shows that are
 * open now. It also gathers ticket ids and the assets of an area's shows.
 */
#include "app/masterdata/controllers/MasterLiveController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiveBreakController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

namespace {

// Looked up anew on each call, through the current data manager.
std::vector<Term> BreaksOf(const MasterLive& live) {
  return MasterDataManager::Current()
      .LiveBreak->GetRecordsByLiveId(live.Id)
      .Select([](const auto* pause) { return MasterLiveBreakExtensions::BreakTerm(*pause); })
      .ToList();
}

}  // namespace

Term MasterLiveExtensions::OpenTerm(const MasterLive& live) {
  return {live.OpensAt, live.ClosesAt, BreaksOf(live)};
}

// Differs from OpenTerm only in its start: StartsAt, not OpensAt.
Term MasterLiveExtensions::PlayTerm(const MasterLive& live) {
  return {live.StartsAt, live.ClosesAt, BreaksOf(live)};
}

std::vector<int32_t> MasterLiveExtensions::GetTicketMasterItemIds(const MasterLive& live) {
  // The show's own id stands first even when it is 0, as it is for a free show.
  std::vector<int32_t> ids{live.TicketMasterItemId};
  const auto& sections = *MasterDataManager::Current().MeegreeSection;
  for (const auto* section : sections.GetRecordsByMeegreeId(live.MeegreeId))
    ids.push_back(section->TicketMasterItemId);
  return ids;
}

Rows<const MasterLive*> MasterLiveController::GetOpeningRecords() const {
  return Data().Where(
      [](const MasterLive* live) { return MasterLiveExtensions::OpenTerm(*live).IsOpen(); });
}

Rows<String> MasterLiveController::GetAssetKeysOnAreaTransition(const MasterArea& area) const {
  return GetRecordsByAreaId(area.Id).Select(&MasterLive::TimelineAsset);
}

}  // namespace Zorvan
