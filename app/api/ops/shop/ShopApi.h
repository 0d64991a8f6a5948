/*
 * Lists the shop calls: the shops, their packages by page or by id, and the purchase. All are
 * secured POSTs. The shop list sends no request; the others have one, marked as an optional body.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/shop/ShopRecords.h"

namespace Zorvan {

struct ShopApi {
  API_GROUP(ShopApi);
  OPERATION(ShopGetListPost, Post, "/shop/getList", Secured, NoRequest, ShopGetListResponse);
  OPERATION(ShopGetPackagesPost, Post, "/shop/getPackages", Secured | OptionalBody,
            ShopGetPackagesRequest, ShopGetPackagesResponse);
  OPERATION(ShopGetPackagesByIdsPost, Post, "/shop/getPackagesByIds", Secured | OptionalBody,
            ShopGetPackagesByIdsRequest, ShopGetPackagesByIdsResponse);
  OPERATION(ShopPurchasePost, Post, "/shop/purchase", Secured | OptionalBody, ShopPurchaseRequest,
            ShopPurchaseResponse);
};

}  // namespace Zorvan
