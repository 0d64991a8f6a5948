/*
 * Keeps emote records built from the downloaded rows and answers which of them can be played.
 * SetData rebuilds the records, and the lists handed out are filtered copies of them. The playable
 * list depends on the player's motion state and on the loaded scenes, so it holds only for the
 * moment of the call.
 */
#include "app/masterdata/controllers/MasterEmoteController.h"

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/Localized.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

using EmoteRecord = MasterAvatarEmoteRecord;
using Location = bool EmoteRecord::*;

// Maps a scene's name to the flag that allows emotes there. MyRoom and UserRoom share one flag. A
// scene that isn't named here restricts nothing.
constexpr std::pair<std::string_view, Location> Locations[] = {
    {"MyRoom", &EmoteRecord::location_myroom},
    {"City", &EmoteRecord::location_city},
    {"Live", &EmoteRecord::location_live},
    {"Gallery", &EmoteRecord::location_gallery},
    {"MeetAndGreet", &EmoteRecord::location_meetandgreet},
    {"WaitingRoom", &EmoteRecord::location_waitingroom},
    {"GiftingRoom", &EmoteRecord::location_gifting},
    {"Roof", &EmoteRecord::location_roof},
    {"Indoor", &EmoteRecord::location_indoor},
    {"UserRoom", &EmoteRecord::location_myroom}};

// None where no scene restricts emotes.
Location CurrentLocation() {
  // The first loaded scene that the table names decides, and later ones are not looked at. With an
  // unnamed scene first and City second, the result is the City flag.
  for (const Scene* scene : App::Current().Scenes().Loaded()) {
    for (const auto& [name, location] : Locations) {
      if (scene->Name() == name) return location;
    }
  }
  return nullptr;
}

}  // namespace

void MasterEmoteController::SetData(std::shared_ptr<const List<MasterEmote>> data) {
  // The base must take the data first: it is moved away here, and the loop below reads the rows
  // through Data().
  MasterController::SetData(std::move(data));
  // Without this, a second download would add its emotes to those of the first.
  Emote.clear();
  for (const MasterEmote* row : Data()) Emote.emplace_back(*row);
}

Rows<String> MasterEmoteController::GetAllAssetKeys() const {
  return Data().SelectMany(
      [](const MasterEmote* row) { return MasterEmoteExtensions::GetAssetKeys(*row); });
}

std::vector<const MasterEmote*> MasterEmoteController::GetRecordsByItemId(
    std::int32_t itemId) const {
  // An item can have several emotes; TryGetRecordByItemId gives only the first.
  return Data().Where(&MasterEmote::ItemId, itemId).ToList();
}

const MasterEmote* MasterEmoteController::TryGetRecordByItemId(std::int32_t itemId) const {
  return Data().FirstOrNone(&MasterEmote::ItemId, itemId);
}

const MasterAvatarEmoteRecord* MasterEmoteController::GetEmoteById(std::int32_t id) const {
  // Searches the built records, not the table's rows, so it finds nothing before the first
  // SetData.
  const auto found = std::ranges::find(Emote, id, &EmoteRecord::id);
  return found == Emote.end() ? nullptr : &*found;
}

MasterEmoteController::Records MasterEmoteController::GetCategoryData(Decimal category) const {
  // Erasing works on a copy, so Emote stays whole for the next caller.
  Records records = Emote;
  std::erase_if(records, [&](const EmoteRecord& emote) { return emote.add_category != category; });
  return records;
}

MasterEmoteController::Records MasterEmoteController::GetPlayableEmoteList() const {
  const std::int32_t state = PlayerDataManager::Current().CurrentMotionState();
  const Location location = CurrentLocation();
  Records records = Emote;
  std::erase_if(records, [&](const EmoteRecord& emote) {
    // The motion state must match everywhere. The place counts only when a location was found: in
    // City, an emote with location_city false is dropped, while with a null location the flags are
    // not read at all.
    return emote.state != state || (location && !(emote.*location));
  });
  return records;
}

namespace MasterEmoteExtensions {

std::string LocalizedThumbnailAddress(const MasterEmote& emote) {
  return Localized(emote.ThumbnailAddress, emote.ThumbnailAddressEn).Str();
}

std::vector<String> GetAssetKeys(const MasterEmote& emote) {
  // The prop's address is added without a check, so its key can be empty.
  return {emote.AttachItemAddress, LocalizedThumbnailAddress(emote)};
}

}  // namespace MasterEmoteExtensions

}  // namespace Zorvan
