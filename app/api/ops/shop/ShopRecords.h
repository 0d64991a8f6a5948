/*
 * Holds the records for browsing and buying in the shops. The shop list yields a MasterShopId,
 * which the package request takes to page through that shop's packages by cursor. A purchase then
 * names both the shop and the package. Packages can also be fetched directly by their ids, without
 * a shop.
 */
#pragma once

#include "app/api/ops/shop/EnumShopTab.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct Shop {
  RECORD(Shop,
         (int32_t, MasterShopId, Required),
         (String, Name, Required),
         (String, ResourceId),
         (String, NameEn),
         (String, ResourceIdEn),
         (int32_t, TutorialTipsTypeId, Required),
         (DateTime, OpenDate, Required),
         (DateTime, CloseDate, Required));
};

struct ShopItem {
  RECORD(ShopItem, (int32_t, MasterItemId), (int32_t, Amount));
};

// Items that are sold together for one price. Without stocks or a user limit (0), neither runs out.
struct ShopPackage {
  // RestStocks and RestUserLimit mean something only next to their totals. Stocks 10 with
  // RestStocks 0 is sold out, but Stocks 0 with RestStocks 0 is a package without a stock limit.
  // CloseDate is required and so holds a value even when HasCloseDate is false; check the flag
  // before using the date.
  RECORD(ShopPackage,
         (int32_t, MasterShopPackageId, Required),
         (int32_t, BasePriceEl, Required),
         (int32_t, PriceEl, Required),
         (int32_t, Stocks, Required),
         (int32_t, RestStocks, Required),
         (int32_t, UserLimit, Required),
         (int32_t, RestUserLimit, Required),
         (DateTime, OpenDate, Required),
         (DateTime, CloseDate, Required),
         (bool, HasCloseDate, Required),
         (int32_t, DiscountPercent, Required),
         (String, Name, Required),
         (String, NameEn),
         (String, ResourceId, Required),
         (List<ShopItem>, ShopItems, Required),
         (bool, BulkPurchase, Required),
         (std::optional<int32_t>, BulkPurchaseCount));
};

RESPONSE_CODE(ShopGetListResponseCode, 0xBD223884, (_0, 0), (_17101, 17101));

struct ShopGetListResponse {
  RECORD(ShopGetListResponse,
         (ShopGetListResponseCode, ResponseCode, Required),
         (List<Shop>, Shops));
};

struct ShopGetPackagesRequest {
  // The cursor is required, so even the first page has to send one. The tab may be left out.
  RECORD(ShopGetPackagesRequest,
         (int32_t, MasterShopId, Required),
         (std::optional<EnumShopTab>, Tab),
         (int32_t, Cursor, Required),
         (int32_t, Limit, Required));
};

RESPONSE_CODE(ShopGetPackagesResponseCode, 0x42465C82, (_0, 0), (_17201, 17201), (_17202, 17202),
              (_17203, 17203));

struct ShopGetPackagesResponse {
  // The code is optional here, as in the two responses below, while the shop list requires it.
  // NextCursor is what to send as Cursor for the following page.
  RECORD(ShopGetPackagesResponse,
         (std::optional<ShopGetPackagesResponseCode>, ResponseCode),
         (int32_t, NextCursor),
         (List<ShopPackage>, ShopPackages));
};

struct ShopGetPackagesByIdsRequest {
  RECORD(ShopGetPackagesByIdsRequest, (List<int32_t>, MasterShopPackageIds, Required));
};

RESPONSE_CODE(ShopGetPackagesByIdsResponseCode, 0x2AFA0240, (_0, 0), (_17401, 17401));

struct ShopGetPackagesByIdsResponse {
  // There is no cursor, since the request names its packages and has no limit.
  RECORD(ShopGetPackagesByIdsResponse,
         (std::optional<ShopGetPackagesByIdsResponseCode>, ResponseCode),
         (List<ShopPackage>, ShopPackages));
};

struct ShopPurchaseRequest {
  RECORD(ShopPurchaseRequest,
         (int32_t, MasterShopId, Required),
         (int32_t, MasterShopPackageId, Required),
         (int32_t, Amount, Required));
};

RESPONSE_CODE(ShopPurchaseResponseCode, 0xBCDF8581, (_0, 0), (_17301, 17301), (_17302, 17302),
              (_17303, 17303), (_17304, 17304), (_17305, 17305), (_17306, 17306), (_17307, 17307),
              (_17308, 17308));

struct ShopPurchaseResponse {
  // The four stock and limit fields bear the same names as in ShopPackage, so a package already
  // shown can be brought up to date from them. None is required, so check the code before copying
  // them over.
  RECORD(ShopPurchaseResponse,
         (std::optional<ShopPurchaseResponseCode>, ResponseCode),
         (int32_t, Stocks),
         (int32_t, RestStocks),
         (int32_t, UserLimit),
         (int32_t, RestUserLimit),
         (int32_t, PurchasedAmount));
};

}  // namespace Zorvan
