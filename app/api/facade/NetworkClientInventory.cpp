/*
 * Reloads what the character owns and wraps the requests that use some of it up. Received gifts
 * and presents are published here to AnsweredState, while items and the balance are published by
 * the client methods that fetch them. Sending, discarding and the once-only emote go through
 * TakeOutAsync, which waits for the request to settle, announces the spent item on success, starts
 * ReloadItems and then passes the outcome on. Using a received gift reloads the received gifts
 * instead.
 */
#include "app/api/facade/NetworkClientInventory.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/api/ops/item/ItemApi.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

// Of lists that the server gives in pages, the player sees the first.
constexpr std::int32_t PageLimit = 100;

// Drops the value of a task so that it fits where a Task<> is wanted, such as a list for WhenAll.
// A failure still comes through, since nothing catches it here.
template <class T>
Task<> WithoutResult(Task<T> task) {
  co_await std::move(task);
}

}  // namespace

NetworkClientInventory& NetworkClientInventory::Current() { return Client(); }

// The two steps run one after the other, so if the inventories fail, the balance is not requested.
Task<> NetworkClientInventory::RequestUpdateCharacter(CancelToken token) {
  co_await RequestUpdateCharacterInventories(token);
  co_await RequestUpdateCharacterCurrency(token);
}

Task<> NetworkClientInventory::RequestUpdateCharacterCurrency(CancelToken token) {
  // Category 0 is the one whose amount RequestCurrencyGet publishes; with another category the
  // balance on display would stay as it was.
  return Client().RequestCurrencyGet(0, token);
}

Task<> NetworkClientInventory::RequestUpdateCharacterInventories(CancelToken token) {
  constexpr RequestLevel level = RequestLevel::Block;
  std::vector<Task<>> reloads = ReloadSpecialEvents(level, token);
  reloads.push_back(Client().RequestItemInventory(level, token));
  reloads.push_back(RequestUpdateCharacterPresents(PageLimit, 0, token));
  reloads.push_back(
      Client().RequestGiftSendableList(EnumGiftSendableListType::LIVERGIFT, level, token));
  reloads.push_back(RequestUpdateReceivedGiftInventory(token));
  // The lists don't depend on each other, so they are awaited together. The signal comes after
  // that: listeners find every list renewed, and a failure ends the method without a signal.
  co_await WhenAll(std::move(reloads));
  _allInventoryUpdated.Publish();
}

Task<> NetworkClientInventory::RequestUpdateCharacterSpecialEventInventory(RequestLevel level,
                                                                           CancelToken token) {
  co_await WhenAll(ReloadSpecialEvents(level, token));
  _specialEventInventoryUpdated.Publish();
}

// Gives the tasks back unawaited, so that one caller can add its own reloads to the same WhenAll
// and the other can await just these.
std::vector<Task<>> NetworkClientInventory::ReloadSpecialEvents(RequestLevel level,
                                                                const CancelToken& token) {
  return {Client().RequestLiveDetails(0, 0, 100, level, token),
          Client().RequestMeegreeDetails(0, 0, 100, level, token),
          WithoutResult(Client().RequestRiddleRoomListAsync(10, 0, level, token))};
}

Task<> NetworkClientInventory::RequestUpdateReceivedGiftInventory(CancelToken token,
                                                                  CallOptions options) {
  const List<Gift> gifts = co_await Client().RequestGiftReceivedList(0, PageLimit, token, options);
  std::vector<String> senderIds;
  // One id for each gift, in the order of the gifts. Gifts from A, B and A ask for A, B, A;
  // without gifts the list is empty and the request is still made.
  for (const Gift& gift : gifts) senderIds.push_back(gift.FromCharacterId);
  const auto senders = co_await Call<&CharacterGetProfileResponse::CharactersPublicProfiles>(
      CharacterApi::CharacterGetProfilePost, {.CharacterIds = senderIds}, token, options);
  // Gifts and profiles are published as one value, so a listener doesn't see gifts beside the
  // senders of an older list. If the profiles can't be had, the earlier value stays.
  AnsweredState::Current().ReceivedGifts.Publish({gifts, senders});
}

Task<> NetworkClientInventory::RequestUpdateCharacterPresents(std::int32_t limit,
                                                              std::int32_t offset,
                                                              CancelToken token,
                                                              RequestLevel level) {
  // The refresh has to end before the list is read, or the list could be from before it.
  co_await Client().RequestPresentRefresh(token, level);
  const List<PresentBox> presents =
      co_await Client().RequestPresentGetList(limit, offset, token, level);
  AnsweredState::Current().Presents.Publish(presents);
}

Task<> NetworkClientInventory::RequestUseSequentialEmoteGift(std::int64_t giftId,
                                                             CancelToken token) {
  co_await Client().RequestUseForSequentialEmote(giftId, token);
  // Reached only once the gift is used. Unlike the photo item below, the caller waits for this
  // reload.
  co_await WithoutCancel(RequestUpdateReceivedGiftInventory(token));
}

Task<bool> NetworkClientInventory::RequestGiftUseForPhotoItem(std::int64_t giftId, std::string png,
                                                              CancelToken token) {
  const bool isUsed = co_await WithoutCancel(
      Client().RequestGiftUseForPhotoItemPostAsync(giftId, std::move(png), token));
  // Nothing was used up if the answer is false, so the reload is left out.
  if (isUsed) RequestUpdateReceivedGiftInventory(token).Forget();
  co_return isUsed;
}

Task<> NetworkClientInventory::SendPresentAsync(String characterId, ItemDetails itemDetails,
                                                CancelToken token) {
  return TakeOutAsync(Client().RequestPresentSend(characterId, itemDetails, token),
                      itemDetails.ItemId);
}

Task<GiftSendResponse> NetworkClientInventory::SendLiverGiftAsync(
    String characterId, ItemDetails itemDetails, Box<GiftMessageInfo> giftMessageInfo,
    RequestLevel level, CancelToken token) {
  return SendGiftAsync(EnumGiftSendType::LIVER, characterId, itemDetails, giftMessageInfo, level,
                       token);
}

Task<GiftSendResponse> NetworkClientInventory::SendArchiveGiftAsync(
    String characterId, ItemDetails itemDetails, Box<GiftMessageInfo> giftMessageInfo,
    RequestLevel level, CancelToken token) {
  return SendGiftAsync(EnumGiftSendType::KARAOKEARCHIVEUPLOADER, characterId, itemDetails,
                       giftMessageInfo, level, token);
}

Task<GiftSendResponse> NetworkClientInventory::SendGiftAsync(
    EnumGiftSendType sendType, String characterId, ItemDetails itemDetails,
    Box<GiftMessageInfo> giftMessageInfo, RequestLevel level, CancelToken token) {
  // The task is kept because it is awaited twice: TakeOutAsync needs to know how it ended, and the
  // caller needs the response. Both look at the same request, so the gift is sent once.
  const auto sent =
      Client().RequestGiftSend(characterId, itemDetails, sendType, giftMessageInfo, level, token);
  co_await TakeOutAsync(WithoutResult(sent), itemDetails.ItemId);
  co_return co_await sent;
}

Task<> NetworkClientInventory::SendLiverGiftUseOnceEmote(String itemId, RequestLevel level,
                                                         CancelToken token) {
  return TakeOutAsync(
      Run(ItemApi::ItemUseOnceEmotePost, {.ItemId = itemId}, token, {.Level = level}), itemId);
}

Task<> NetworkClientInventory::SendDiscardGiftAsync(ItemDetails details, RequestLevel level,
                                                    CancelToken token) {
  return TakeOutAsync(Client().RequestDiscardGiftSend(details, level, token), details.ItemId);
}

// What the server has accepted is gone at once, and nobody waits for the lists. They are read also
// after a refusal, since another phone may have changed what there is.
Task<> NetworkClientInventory::TakeOutAsync(Task<> spent, String itemId) {
  // WhenAny ends when the request has settled and doesn't raise its failure. Awaiting the request
  // directly would leave the method on a refusal, before the reload.
  co_await WhenAny({spent});
  if (spent.Status() == TaskStatus::Succeeded)
    AnsweredState::Current().SpentItem.Publish(itemId.Str());
  // Has to start before the next line, which throws if the request failed.
  ReloadItems().Forget();
  // The request is already over, so this doesn't wait; it hands a failure on to the caller.
  co_await spent;
}

// Takes no token, so a caller that cancels its action doesn't stop the reload. The silent level
// also makes RequestItemInventory suppress its errors.
Task<> NetworkClientInventory::ReloadItems() {
  constexpr RequestLevel level = RequestLevel::Silent;
  co_await WithoutCancel(
      WhenAll({Client().RequestItemInventory(level),
               Client().RequestGiftSendableList(EnumGiftSendableListType::LIVERGIFT, level)}));
}

}  // namespace Zorvan
