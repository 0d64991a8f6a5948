/*
 * Declares the requests for the present box and for gifts, along with the streams that report
 * their outcome. A screen awaits a request for its own result, while other parts of the app
 * subscribe to a stream and hear of the same change without having asked for it. The four subjects
 * behind those streams belong to the client object, so a subscription has to be made on the same
 * object that sends the requests.
 */
#pragma once

#include "app/api/facade/NetworkClientCore.h"
#include "app/api/ops/gift/GiftEnums.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Forward declarations keep the operation headers out of the files that include this one.
// GiftEnums.h is included in full because the default arguments below name enumerators.
struct Gift;
struct GiftMessageInfo;
struct GiftSendResponse;
struct GiftSentEventArgs;
struct ItemDetails;
struct PresentBox;
struct PresentReadAllEventArgs;
struct PresentReadEventArgs;
struct PresentSentEventArgs;
struct SystemFlagDetail;

// Presents and gifts, one step at a time. NetworkClientInventory.h has the calls that also reload
// what changed.
class NetworkClientPresent : protected NetworkClientCore {
 public:
  static NetworkClientPresent& Current();

  // Declared here and defined in the source file, where the event types are complete.
  NetworkClientPresent();
  ~NetworkClientPresent();

  // The present box. Refreshing returns how many presents there are.
  Task<std::int64_t> RequestPresentRefresh(CancelToken token = {},
                                           RequestLevel level = RequestLevel::Block);
  // Takes the limit first, while RequestGiftReceivedList takes the offset first. The compiler does
  // not notice a swap: (50, 100) asks here for 50 presents from offset 100, but there for 100
  // gifts from offset 50.
  Task<List<PresentBox>> RequestPresentGetList(std::int32_t limit, std::int32_t offset,
                                               CancelToken token = {},
                                               RequestLevel level = RequestLevel::Block);
  Task<Box<ItemDetails>> RequestPresentRead(std::int64_t presentId, CancelToken token = {});
  Task<List<ItemDetails>> RequestPresentReadAll(CancelToken token = {});
  Task<> RequestPresentSend(String characterId, ItemDetails itemDetails, CancelToken token = {});
  Stream<PresentSentEventArgs>& PresentSentObservable() { return _presentSent; }
  Stream<PresentReadEventArgs>& PresentReadObservable() { return _presentRead; }
  Stream<PresentReadAllEventArgs>& PresentReadAllObservable() { return _presentReadAll; }

  // Flags that announce newly delivered presents, until the player has seen them.
  Task<List<SystemFlagDetail>> RequestPresentNotification(CancelToken token = {});
  Task<> RequestPresentNotificationReceivedRequest(std::vector<String> flags,
                                                   CancelToken token = {});
  Task<> DebugRequestSystemFlagSetPresentNotification(String notificationFlag);

  // Without further arguments this sends a gift of type LIVER with no message. Level comes before
  // token here, the reverse of the present box calls.
  Task<GiftSendResponse> RequestGiftSend(String characterId, ItemDetails itemDetails,
                                         EnumGiftSendType sendType = EnumGiftSendType::LIVER,
                                         Box<GiftMessageInfo> giftMessageInfo = nullptr,
                                         RequestLevel level = RequestLevel::Block,
                                         CancelToken token = {});
  Stream<GiftSentEventArgs>& OnGiftSent() { return _giftSent; }
  // All items that can be given away; they replace those that the character's inventory holds.
  Task<> RequestGiftSendableList(
      EnumGiftSendableListType type = EnumGiftSendableListType::LIVERGIFT,
      RequestLevel level = RequestLevel::Block, CancelToken token = {});
  Task<List<Gift>> RequestGiftReceivedList(std::int32_t offset = 0, std::int64_t limit = 100,
                                           CancelToken token = {}, CallOptions options = {});
  Task<> RequestDiscardGiftSend(ItemDetails itemDetails, RequestLevel level = RequestLevel::Block,
                                CancelToken token = {});
  Task<> RequestUseForSequentialEmote(std::int64_t giftId, CancelToken token = {});
  Task<> RequestGiftUseForPhotoItemPostAsync(std::int64_t userGiftId, std::string png,
                                             CancelToken token = {});

 private:
  // Private, and handed out above as Stream references, so publishing is left to the request
  // methods. The references are valid only as long as the client lives.
  Subject<PresentSentEventArgs> _presentSent;
  Subject<PresentReadEventArgs> _presentRead;
  Subject<PresentReadAllEventArgs> _presentReadAll;
  Subject<GiftSentEventArgs> _giftSent;
};

}  // namespace Zorvan
