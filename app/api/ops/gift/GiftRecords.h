#pragma once

#include "app/api/ops/BuiltWith.h"
#include "app/api/ops/gift/Gift.h"
#include "app/api/ops/gift/GiftEnums.h"
#include "app/api/ops/present/PresentBox.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct GiftSendRequest {
  RECORD(GiftSendRequest,
         (EnumGiftSendType, Type, Required),
         (String, ItemId, Required),
         (String, CharacterId, Required),
         (Box<GiftMessageInfo>, MessageInfo));
};

RESPONSE_CODE(GiftSendResponseCode, 0x6DD2ABFF, (SUCCESS, 0), (NOT_EXIST_ITEM, 10001),
              (NOT_GIFT_ITEM, 10002), (EXPIRED_ITEM, 10003), (NOT_EXIST_CHARACTER, 10004),
              (NOT_LIVER_CHARACTER, 10005), (MESSAGE_IS_TOO_LONG, 10007),
              (MESSAGE_HAS_NG_WORD, 10008), (MESSAGE_IS_NULL, 10009), (TYPE_MISMATCH, 10010));

struct GiftSendResponse {
  RECORD(GiftSendResponse,
         (GiftSendResponseCode, ResponseCode, Required),
         (int64_t, UserGiftId),
         (List<PresentBox>, MyPresents));
};

struct GiftSendableListRequest {
  RECORD(GiftSendableListRequest,
         (EnumGiftSendableListType, Type, Required),
         (int32_t, Offset, Required),
         (BuiltWith<1000>, Limit, Required));
};

RESPONSE_CODE(GiftSendableListResponseCode, 0x7E0A79D8, (SUCCESS, 0), (INVALID_OFFSET, 10101),
              (INVALID_LIMIT, 10102));

struct GiftSendableListResponse {
  RECORD(GiftSendableListResponse,
         (GiftSendableListResponseCode, ResponseCode, Required),
         (List<ItemDetails>, Items),
         (bool, HasNext));
};

struct GiftReceivedListRequest {
  RECORD(GiftReceivedListRequest,
         (int32_t, Offset, Required),
         (BuiltWith<int64_t{100}>, Limit, Required));
};

RESPONSE_CODE(GiftReceivedListResponseCode, 0x8A6B7D55, (SUCCESS, 0), (INVALID_OFFSET, 10201),
              (INVALID_LIMIT, 10202));

struct GiftReceivedListResponse {
  RECORD(GiftReceivedListResponse,
         (GiftReceivedListResponseCode, ResponseCode, Required),
         (List<Gift>, Gifts));
};

struct GiftDiscardGiftItemRequest {
  RECORD(GiftDiscardGiftItemRequest, (String, ItemId, Required));
};

RESPONSE_CODE(GiftDiscardGiftItemResponseCode, 0x75B85B1F, (SUCCESS, 0), (NOT_EXIST_ITEM, 10701),
              (NOT_GIFT_ITEM, 10702), (EXPIRED_ITEM, 10703), (NOT_DISCARDABLE_GIFT_TYPE, 10704));

struct GiftDiscardGiftItemResponse {
  RECORD(GiftDiscardGiftItemResponse, (GiftDiscardGiftItemResponseCode, ResponseCode, Required));
};

struct GiftUseForSequentialEmoteRequest {
  RECORD(GiftUseForSequentialEmoteRequest, (int64_t, UserGiftId, Required));
};

RESPONSE_CODE(GiftUseForSequentialEmoteResponseCode, 0x78712AD8, (SUCCESS, 0),
              (NOT_EXIST_GIFT, 10501), (NOT_SEQUENTIAL_EMOTE_GIFT, 10502), (EXHAUSTED_GIFT, 10503));

struct GiftUseForSequentialEmoteResponse {
  RECORD(GiftUseForSequentialEmoteResponse,
         (GiftUseForSequentialEmoteResponseCode, ResponseCode, Required));
};

struct GiftUseForPhotoItemRequest {
  RECORD(GiftUseForPhotoItemRequest,
         (int64_t, UserGiftId, Required),
         (FileData, PhotoImage, Required));
};

RESPONSE_CODE(GiftUseForPhotoItemResponseCode, 0xDBFD0B7C, (SUCCESS, 0), (NOT_EXIST_GIFT, 10601),
              (NOT_PHOTO_ITEM_GIFT, 10602), (EXHAUSTED_GIFT, 10603));

struct GiftUseForPhotoItemResponse {
  RECORD(GiftUseForPhotoItemResponse, (GiftUseForPhotoItemResponseCode, ResponseCode, Required));
};

}  // namespace Zorvan
