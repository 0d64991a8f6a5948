#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/gift/GiftRecords.h"

namespace Zorvan {

struct GiftApi {
  API_GROUP(GiftApi);
  OPERATION(GiftSendPost, Post, "/gift/send", Secured, GiftSendRequest, GiftSendResponse);
  OPERATION(GiftSendableListPost, Post, "/gift/sendableList", Secured, GiftSendableListRequest,
            GiftSendableListResponse);
  OPERATION(GiftReceivedListPost, Post, "/gift/receivedList", Secured, GiftReceivedListRequest,
            GiftReceivedListResponse);
  OPERATION(GiftDiscardGiftItemPost, Post, "/gift/discardGiftItem", Secured,
            GiftDiscardGiftItemRequest, GiftDiscardGiftItemResponse);
  OPERATION(GiftUseForSequentialEmotePost, Post, "/gift/useForSequentialEmote", Secured,
            GiftUseForSequentialEmoteRequest, GiftUseForSequentialEmoteResponse);
  OPERATION(GiftUseForPhotoItemPost, Post, "/gift/useForPhotoItem", Secured | Form,
            GiftUseForPhotoItemRequest, GiftUseForPhotoItemResponse);
};

}  // namespace Zorvan
