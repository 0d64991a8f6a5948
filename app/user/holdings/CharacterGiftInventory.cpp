/*
 * Holds the selected character's received gifts and sendable items, and works out which gifts are
 * new by comparing them with the ids saved on this device. An update rebuilds its list from the
 * server's records and then publishes. Save writes the ids of the current gifts, which the next
 * update reads back as seen.
 */
#include "app/user/holdings/CharacterGiftInventory.h"

#include <algorithm>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/core/storage/SecureFileUtil.h"
#include "app/core/util/StringExtensions.h"
#include "app/user/UserPrefs.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/core/Guard.h"

namespace Zorvan {

namespace {

constexpr const char* SeenGiftsPath = "Data/received_gift_data.qv";

std::string PassPhrase() {
  return ZorvanServiceSettings::Current().LocalFilePassPhrase;
}

// "[12,34]"; anything else, such as a file of another pass phrase, holds nothing.
std::set<std::int64_t> ParseIds(std::string_view json) {
  std::set<std::int64_t> ids;
  // A text that passes has at least two characters, so the size - 2 below cannot wrap around.
  if (!json.starts_with('[') || !json.ends_with(']')) return ids;
  for (const std::string& text : StringExtensions::Split(json.substr(1, json.size() - 2), ',')) {
    const auto id = StringExtensions::ParseNumber<std::int64_t>(text);
    // One bad piece discards the whole list: "[12,x]" gives nothing, not 12.
    if (!id) return {};
    ids.insert(*id);
  }
  return ids;
}

std::set<std::int64_t> LoadSeenIds() {
  // Once the file exists the old preference is ignored, even when no ids can be read from the
  // file; then all gifts count as new.
  if (SecureFileUtil::Exists(SeenGiftsPath)) {
    return ParseIds(SecureFileUtil::ReadAllText(SeenGiftsPath, PassPhrase()));
  }
  const std::vector<std::int64_t> ids = Prefs::LiverGiftIsDisplayed.Get();
  return {ids.begin(), ids.end()};
}

}  // namespace

// Defined here, where GiftDetail is complete; the header only declares it, and the vector's
// members need the full type.
CharacterGiftInventory::CharacterGiftInventory() = default;
CharacterGiftInventory::~CharacterGiftInventory() = default;

void CharacterGiftInventory::UpdateSendableInventory(const List<ItemDetails>& items) {
  _sendable.clear();
  for (const ItemDetails& item : items) _sendable.insert(item.ItemId);
  OnSendableInventoryUpdated.Publish();
}

bool CharacterGiftInventory::CanSendAsGift(std::string_view itemId) const {
  return _sendable.contains(itemId);
}

void CharacterGiftInventory::UpdateReceivedInventory(const List<Gift>& gifts,
                                                     const List<CharacterGetProfileList>& senders) {
  _received.clear();
  for (const Gift& gift : gifts) {
    const auto sender = std::ranges::find_if(
        senders, [&](const auto& profile) { return profile.CharacterId == gift.FromCharacterId; });
    // The search runs over the list being built, so of two gifts with the same id the first that
    // has a sender's profile stays.
    if (sender == senders.end() || TryGetReceivedGift(gift.UserGiftId)) continue;
    _received.push_back({gift, sender->CharacterPublicProfile});
  }

  const std::set<std::int64_t> seen = LoadSeenIds();
  _newIds.clear();
  for (const GiftDetail& detail : _received) {
    if (!seen.contains(detail.Gift.UserGiftId)) _newIds.push_back(detail.Gift.UserGiftId);
  }
  // Comes last, so that subscribers find the gifts and the new ids both up to date.
  OnReceivedInventoryUpdated.Publish();
}

std::size_t CharacterGiftInventory::ReceivedGiftCount() const {
  return _received.size();
}

// The pointer leads into the vector and is good only until the next UpdateReceivedInventory.
const GiftDetail* CharacterGiftInventory::TryGetReceivedGift(std::int64_t userGiftId) const {
  const auto found = std::ranges::find_if(
      _received, [&](const GiftDetail& detail) { return detail.Gift.UserGiftId == userGiftId; });
  return found == _received.end() ? nullptr : &*found;
}

void CharacterGiftInventory::Save() const {
  std::string json = "[";
  for (const GiftDetail& detail : _received) {
    // The opening bracket already counts as one character, so the first id gets no comma.
    if (json.size() > 1) json += ',';
    json += std::to_string(detail.Gift.UserGiftId);
  }
  // With a full disk they only show as new once more.
  RunGuarded([&] { SecureFileUtil::WriteAllText(json + "]", SeenGiftsPath, PassPhrase()); });
}

}  // namespace Zorvan
