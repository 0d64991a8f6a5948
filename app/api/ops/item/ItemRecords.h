#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/item/StampCard.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct ItemInventoryRequest {
  RECORD(ItemInventoryRequest, (int32_t, Limit, Required), (int32_t, Offset, Required));
};

RESPONSE_CODE(ItemInventoryResponseCode, 0x5A13A4A4, (_0, 0), (_6002, 6002), (_6003, 6003),
              (_6014, 6014));

struct ItemInventoryResponse {
  RECORD(ItemInventoryResponse,
         (ItemInventoryResponseCode, ResponseCode, Required),
         (List<ItemDetails>, InventoryItems),
         (bool, HasNext));
};

struct ItemGetStampCardRequest {
  RECORD(ItemGetStampCardRequest, (String, ItemId, Required));
};

RESPONSE_CODE(ItemGetStampCardResponseCode, 0x577C7CD7, (SUCCESS, 0), (NOT_FOUND_ITEM, 6301),
              (INVALID_ITEM_TYPE, 6302));

struct ItemGetStampCardResponse {
  RECORD(ItemGetStampCardResponse,
         (ItemGetStampCardResponseCode, ResponseCode, Required),
         (Box<Zorvan::StampCard>, StampCard));
};

struct ItemUseOnceEmoteRequest {
  RECORD(ItemUseOnceEmoteRequest, (String, ItemId, Required));
};

RESPONSE_CODE(ItemUseOnceEmoteResponseCode, 0x3954E90E, (SUCCESS, 0), (NOT_FOUND_ITEM, 6201),
              (NOT_EMOTE_ITEM, 6202), (GIFT_ITEM_IS_NOT_ALLOWED, 6203));

struct ItemUseOnceEmoteResponse {
  RECORD(ItemUseOnceEmoteResponse, (ItemUseOnceEmoteResponseCode, ResponseCode, Required));
};

struct ItemDebugAddRequestMasterItemIds {
  RECORD(ItemDebugAddRequestMasterItemIds, (int64_t, MasterItemId));
};

struct ItemDebugAddRequest {
  RECORD(ItemDebugAddRequest, (List<ItemDebugAddRequestMasterItemIds>, MasterItemIds, Required));
};

RESPONSE_CODE(ItemDebugAddResponseCode, 0x465A025D, (_0, 0), (_6101, 6101), (_6102, 6102));

struct ItemDebugAddResponse {
  RECORD(ItemDebugAddResponse,
         (ItemDebugAddResponseCode, ResponseCode, Required),
         (List<ItemDetails>, AddedItems));
};

}  // namespace Zorvan
