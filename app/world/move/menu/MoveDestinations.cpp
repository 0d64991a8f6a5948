/*
 * Builds the move menu's lists from the master tables and the player's joinable events, afresh on
 * each call. For the pick-ups, three helpers append to one vector in turn: lives, meet-and-greet
 * sections, then recommended places. They skip entries whose records are missing, and events whose
 * term is not open. The cities are a plain one-to-one mapping of the open city entries.
 */
#include "app/world/move/menu/MoveDestinations.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/masterdata/controllers/MasterTransportMenuController.h"
#include "app/text/RowText.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/JoinableEvents.h"

namespace Zorvan {

namespace {

using PickUps = std::vector<RecommendMoveScrollData>;
using enum RecommendMoveTargetType;

// Lets events through that are still to come, so the helpers test the opening term themselves
// before they list one.
CharacterSpecialEventDetailInventory::Statuses NowOrSoon() {
  return {SpecialEventStatus::ONLIVE, SpecialEventStatus::COMINGSOON};
}

// Without a name the row's name stays empty, as it does for the cities.
MoveScrollData DestinationOf(const MasterTransportMenu& entry, std::string name = {}) {
  return {std::move(name), MasterTransportMenuExtensions::LocalizedAssetId(entry),
          entry.SpawnPointId, OpenTermExtension::OpenTerm(entry)};
}

// The table of shows has this in Japanese only.
std::string LocationOf(const MasterLive& live) {
  // The area may be missing; the English text handed to Localized is then empty.
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(live.AreaId);
  return Localized(live.LocationName, area ? area->NameEn : String()).Str();
}

void AddLives(const MasterDataManager& master, PickUps& list) {
  for (const std::int32_t id : JoinableEvents::Inventory().GetJoinableLives(NowOrSoon())) {
    const MasterLive* live = master.Live->GetRecordById(id);
    if (!live) continue;
    const Term open = MasterLiveExtensions::OpenTerm(*live);
    if (!open.IsOpen()) continue;
    // Two different terms go in: the opening term, which decided the listing, belongs to the
    // destination, and the playing term to the pick-up.
    list.push_back({{LocationOf(*live), live->ThumbnailAsset, live->SpawnPointId, open},
                    SpecialEvent,
                    MasterLiveExtensions::PlayTerm(*live)});
  }
}

// While the Expo is open, its own ticket says where it leads.
void AddMeetAndGreets(const MasterDataManager& master, PickUps& list) {
  const MasterExpoBasicController& expo = *master.ExpoBasic;
  const bool isExpoOpen = expo.GetOpenTerm().IsOpen();
  // The key is an id with a section number, so one meet-and-greet with joinable sections 1 and 2
  // can give two rows with the same name, picture and spawn point, told apart by their terms.
  for (const auto [id, seq] : JoinableEvents::Inventory().GetJoinableMeegreeSections(NowOrSoon())) {
    const MasterMeegree* meegree = master.Meegree->GetRecordById(id);
    const MasterMeegreeSection* section = master.MeegreeSection->TryGetRecord(id, seq);
    if (!meegree || !section) continue;
    // The visual term alone decides whether the row is listed. The section's own opening term is
    // just passed along, so a section can appear before it opens.
    const Term shown = MasterMeegreeSectionExtensions::VisualOpenTerm(*section);
    if (!shown.IsOpen()) continue;
    // Tested for each section, so others of the same meet-and-greet with another ticket stay. With
    // the Expo closed the ticket makes no difference.
    if (isExpoOpen && section->TicketMasterItemId == expo.GetExpoTicketItemId()) continue;
    const String& thumbnail = Localized(meegree->ThumbnailAsset, meegree->ThumbnailAssetEn);
    const std::string name = Localized(meegree->Name, meegree->NameEn).Str();
    list.push_back({{name, thumbnail, meegree->SpawnPointId, shown},
                    SpecialEvent,
                    MasterMeegreeSectionExtensions::OpenTerm(*section)});
  }
}

// Of two places in one area, the texts name the second.
std::string NameOf(const MasterTransportMenu& entry, const MasterArea& area) {
  return RowText("TransportMenu", entry.Id, MasterAreaExtensions::LocalizedName(area));
}

void AddPlaces(const MasterDataManager& master, PickUps& list) {
  for (const auto* entry : master.TransportMenu->GetOpeningRecommendTransportRecords()) {
    // The spawn point is the link from a menu entry to its area. An entry without an area has
    // nothing to take its name from and is left out.
    if (const MasterArea* area = master.TryGetAreaRecordBySpawnPointId(entry->SpawnPointId))
      list.push_back({DestinationOf(*entry, NameOf(*entry, *area)), SpecificMaster});
  }
}

}  // namespace

std::vector<CityMoveScrollData> MoveDestinations::Cities() {
  return MasterDataManager::Current()
      .TransportMenu->GetOpeningCityTransportRecords()
      .Select([](const MasterTransportMenu* entry) {
        return CityMoveScrollData{DestinationOf(*entry)};
      })
      .ToList();
}

std::vector<RecommendMoveScrollData> MoveDestinations::PickUps() {
  const MasterDataManager& master = MasterDataManager::Current();
  std::vector<RecommendMoveScrollData> list;
  // The order of these calls is the order of the rows; nothing sorts them afterwards.
  AddLives(master, list);
  AddMeetAndGreets(master, list);
  AddPlaces(master, list);
  return list;
}

}  // namespace Zorvan
