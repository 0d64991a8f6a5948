#pragma once

#include "app/api/facade/NetworkClientCore.h"
#include "engine/core/Stream.h"

namespace Zorvan {

enum class EnumGiftSendType : std::int32_t;
struct GiftMessageInfo;
struct GiftSendResponse;
struct ItemDetails;

// Reloads of what the character owns, which end with the first failure, and actions that use some of
// it up. An action ends with the server's answer; the lists are read anew behind the caller's back.
class NetworkClientInventory : protected NetworkClientCore {
 public:
  static NetworkClientInventory& Current();

  // Everything, the balance last.
  Task<> RequestUpdateCharacter(CancelToken token = {});
  Task<> RequestUpdateCharacterCurrency(CancelToken token = {});
  Task<> RequestUpdateCharacterInventories(CancelToken token = {});
  Task<> RequestUpdateCharacterSpecialEventInventory(RequestLevel level, CancelToken token = {});
  Task<> RequestUpdateReceivedGiftInventory(CancelToken token = {}, CallOptions options = {});
  Task<> RequestUpdateCharacterPresents(std::int32_t limit, std::int32_t offset,
                                        CancelToken token = {},
                                        RequestLevel level = RequestLevel::Block);
  Stream<Unit>& CharacterAllInventoryUpdatedObservable() { return _allInventoryUpdated; }
  Stream<Unit>& CharacterSpecialEventInventoryUpdatedObservable() {
    return _specialEventInventoryUpdated;
  }

  Task<> RequestUseSequentialEmoteGift(std::int64_t giftId, CancelToken token = {});
  // False when the server refused. The received gifts are reloaded behind the caller's back.
  Task<bool> RequestGiftUseForPhotoItem(std::int64_t giftId, std::string png,
                                        CancelToken token = {});

  Task<> SendPresentAsync(String characterId, ItemDetails itemDetails, CancelToken token = {});
  Task<GiftSendResponse> SendLiverGiftAsync(String characterId, ItemDetails itemDetails,
                                            Box<GiftMessageInfo> giftMessageInfo,
                                            RequestLevel level, CancelToken token = {});
  Task<GiftSendResponse> SendArchiveGiftAsync(String characterId, ItemDetails itemDetails,
                                              Box<GiftMessageInfo> giftMessageInfo,
                                              RequestLevel level, CancelToken token = {});
  Task<> SendLiverGiftUseOnceEmote(String itemId, RequestLevel level, CancelToken token = {});
  Task<> SendDiscardGiftAsync(ItemDetails details, RequestLevel level, CancelToken token = {});

 private:
  static Task<GiftSendResponse> SendGiftAsync(EnumGiftSendType sendType, String characterId,
                                              ItemDetails itemDetails,
                                              Box<GiftMessageInfo> giftMessageInfo,
                                              RequestLevel level, CancelToken token);
  static Task<> TakeOutAsync(Task<> spent, String itemId);
  static Task<> ReloadItems();
  static std::vector<Task<>> ReloadSpecialEvents(RequestLevel level, const CancelToken& token);

  Subject<> _allInventoryUpdated;
  Subject<> _specialEventInventoryUpdated;
};

}  // namespace Zorvan
