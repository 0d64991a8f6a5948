/*
 * Sends the requests for the present box and for gifts, and tells the rest of the app what
 * changed. Reading or sending a present and sending a gift each await the server first, then
 * publish an event that joins the caller's arguments with the answer, and then return. The list of
 * sendable items is gathered page by page and goes to the shared AnsweredState instead of to the
 * caller. The remaining calls pass their Task straight on, with options for level and errors where
 * they matter.
 */
#include "app/api/facade/NetworkClientPresent.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/ItemPages.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/gift/GiftApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/api/ops/system/SystemRecords.h"

namespace Zorvan {

NetworkClientPresent& NetworkClientPresent::Current() { return Client(); }

// Defined here and not in the header, which only forward-declares the event types held by the
// subjects. The includes above complete them, so the members can be built and destroyed in this
// file.
NetworkClientPresent::NetworkClientPresent() = default;
NetworkClientPresent::~NetworkClientPresent() = default;

Task<std::int64_t> NetworkClientPresent::RequestPresentRefresh(CancelToken token,
                                                               RequestLevel level) {
  return Call<&PresentRefreshResponse::PresentCount>(PresentApi::PresentRefreshPost, {}, token,
                                                     {.Level = level});
}

Task<List<PresentBox>> NetworkClientPresent::RequestPresentGetList(std::int32_t limit,
                                                                   std::int32_t offset,
                                                                   CancelToken token,
                                                                   RequestLevel level) {
  // Designated initializers have to follow the order in which the request declares its fields,
  // which is why Offset precedes Limit here although the parameters come the other way round.
  return Call<&PresentGetListResponse::Presents>(PresentApi::PresentGetListPost,
                                                 {.Offset = offset, .Limit = limit}, token,
                                                 {.Level = level});
}

Task<Box<ItemDetails>> NetworkClientPresent::RequestPresentRead(std::int64_t presentId,
                                                                CancelToken token) {
  const auto item = co_await Call<&PresentReadResponse::ResultItem>(
      PresentApi::PresentReadPost, {.PresentId = presentId}, token);
  // The answer holds the item but not which present it came from, so the event adds the id. If the
  // call throws, no event goes out and the present still counts as unread for subscribers.
  _presentRead.Publish({presentId, item});
  co_return item;
}

Task<List<ItemDetails>> NetworkClientPresent::RequestPresentReadAll(CancelToken token) {
  const auto items = co_await Call<&PresentReadAllResponse::ResultItems>(
      PresentApi::PresentReadAllPost, {}, token);
  // One event carries all the items, so a subscriber to single reads hears nothing of this call
  // and has to listen to both streams.
  _presentReadAll.Publish({items});
  co_return items;
}

Task<> NetworkClientPresent::RequestPresentSend(String characterId, ItemDetails itemDetails,
                                                CancelToken token) {
  // Only the item's id goes to the server; the full details are kept for the event, so subscribers
  // need not look the item up again.
  co_await Run(PresentApi::PresentSendPost,
               {.CharacterId = characterId, .ItemId = itemDetails.ItemId}, token);
  _presentSent.Publish({characterId, itemDetails});
}

Task<List<SystemFlagDetail>> NetworkClientPresent::RequestPresentNotification(CancelToken token) {
  return Call<&PresentNotificationRequestResponse::Notifications>(
      PresentApi::PresentNotificationRequestPost, {}, token);
}

Task<> NetworkClientPresent::RequestPresentNotificationReceivedRequest(std::vector<String> flags,
                                                                       CancelToken token) {
  return Run(PresentApi::PresentNotificationReceivedPost, {.Flags = flags}, token);
}

Task<> NetworkClientPresent::DebugRequestSystemFlagSetPresentNotification(String notificationFlag) {
  // Goes through Client() because setting a system flag is not among the calls this class
  // declares. The text given becomes the flag's label.
  return Client().RequestSystemFlagSet(SystemFlagData{.Label = notificationFlag, .Value = ""});
}

Task<GiftSendResponse> NetworkClientPresent::RequestGiftSend(
    String characterId, ItemDetails itemDetails, EnumGiftSendType sendType,
    Box<GiftMessageInfo> giftMessageInfo, RequestLevel level, CancelToken token) {
  const GiftSendResponse response = co_await Call(GiftApi::GiftSendPost,
                                                  {.Type = sendType,
                                                   .ItemId = itemDetails.ItemId,
                                                   .CharacterId = characterId,
                                                   .MessageInfo = giftMessageInfo},
                                                  token, {.Level = level});
  // The event includes the UserGiftId from the answer, which does not exist until the server has
  // replied, so it cannot be published earlier.
  _giftSent.Publish({characterId, itemDetails, response.UserGiftId});
  co_return response;
}

Task<> NetworkClientPresent::RequestGiftSendableList(EnumGiftSendableListType type,
                                                     RequestLevel level, CancelToken token) {
  // AllItems calls the lambda with the offset of the page it wants, and each page asks for up to
  // 1000 items: the second full page would start at offset 1000. The captures are copies, so the
  // lambda does not depend on references to the parameters.
  const auto items = co_await AllItems<GiftSendableListResponse>(
      &GiftSendableListResponse::Items, [=](std::int32_t offset) {
        return Call(GiftApi::GiftSendableListPost, {.Type = type, .Offset = offset, .Limit = 1000},
                    token,
                    {.Level = level,
                     .OnError = CodePolicy::ShowUnlessSilent,
                     .SuppressErrors = level == RequestLevel::Silent});
      });
  // Published once, after the last page. A failure halfway throws past this line, and the earlier
  // list stays in place instead of being replaced by a partial one.
  AnsweredState::Current().SendableItems.Publish(items);
}

Task<List<Gift>> NetworkClientPresent::RequestGiftReceivedList(std::int32_t offset,
                                                               std::int64_t limit,
                                                               CancelToken token,
                                                               CallOptions options) {
  // The options come from the caller unchanged, so it decides on the level and on how errors are
  // handled.
  return Call<&GiftReceivedListResponse::Gifts>(
      GiftApi::GiftReceivedListPost, {.Offset = offset, .Limit = limit}, token, options);
}

Task<> NetworkClientPresent::RequestDiscardGiftSend(ItemDetails itemDetails, RequestLevel level,
                                                    CancelToken token) {
  // Another phone may have thrown it away.
  return Run(GiftApi::GiftDiscardGiftItemPost, {.ItemId = itemDetails.ItemId}, token,
             {.Level = level, .Accept = {GiftDiscardGiftItemResponseCode::NOT_EXIST_ITEM}});
}

Task<> NetworkClientPresent::RequestUseForSequentialEmote(std::int64_t giftId, CancelToken token) {
  return Run(GiftApi::GiftUseForSequentialEmotePost, {.UserGiftId = giftId}, token);
}

Task<> NetworkClientPresent::RequestGiftUseForPhotoItemPostAsync(std::int64_t userGiftId,
                                                                 std::string png,
                                                                 CancelToken token) {
  // Moves the image bytes into the request instead of copying them; the caller can avoid a copy
  // too by moving its string into the parameter.
  return Run(GiftApi::GiftUseForPhotoItemPost,
             {.UserGiftId = userGiftId, .PhotoImage = {.Data = std::move(png)}}, token);
}

}  // namespace Zorvan
