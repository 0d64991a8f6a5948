#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/item/ItemRecords.h"

namespace Zorvan {

struct ItemApi {
  API_GROUP(ItemApi);
  OPERATION(ItemInventoryPost, Post, "/item/inventory", Secured, ItemInventoryRequest,
            ItemInventoryResponse);
  OPERATION(ItemGetStampCardPost, Post, "/item/getStampCard", Secured, ItemGetStampCardRequest,
            ItemGetStampCardResponse);
  OPERATION(ItemUseOnceEmotePost, Post, "/item/useOnceEmote", Secured, ItemUseOnceEmoteRequest,
            ItemUseOnceEmoteResponse);
  OPERATION(ItemDebugAddPost, Post, "/item/debug/add", Secured, ItemDebugAddRequest,
            ItemDebugAddResponse);
};

}  // namespace Zorvan
