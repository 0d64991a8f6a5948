#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Stream.h"
#include "engine/record/List.h"

namespace Zorvan {

struct CharacterGetProfileList;
struct Gift;
struct GiftDetail;
struct ItemDetails;

// The gifts that the selected character received, which of them the player has not seen yet, and
// the items that it may give away.
class CharacterGiftInventory {
 public:
  CharacterGiftInventory();
  ~CharacterGiftInventory();

  void UpdateSendableInventory(const List<ItemDetails>& items);
  bool CanSendAsGift(std::string_view itemId) const;

  // Gifts whose sender has no profile are left out.
  void UpdateReceivedInventory(const List<Gift>& gifts,
                               const List<CharacterGetProfileList>& senders);
  std::size_t ReceivedGiftCount() const;
  const std::vector<GiftDetail>& ReceivedGifts() const { return _received; }
  const GiftDetail* TryGetReceivedGift(std::int64_t userGiftId) const;
  // As of the last update; Save does not change them.
  const std::vector<std::int64_t>& NewReceivedGiftIds() const { return _newIds; }
  // Marks all received gifts as seen, on this device.
  void Save() const;

  Subject<> OnReceivedInventoryUpdated;
  Subject<> OnSendableInventoryUpdated;

 private:
  std::vector<GiftDetail> _received;
  std::vector<std::int64_t> _newIds;
  std::set<std::string, std::less<>> _sendable;
};

}  // namespace Zorvan
