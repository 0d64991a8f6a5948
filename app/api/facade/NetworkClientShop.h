#pragma once

#include <functional>

#include "app/api/facade/NetworkClientCore.h"
#include "app/api/ops/shop/EnumShopTab.h"

namespace Zorvan {

enum class ShopGetListResponseCode : std::int32_t;
struct Shop;
struct ShopGetPackagesResponse;
struct ShopPackage;
struct ShopPurchaseResponse;

// The shop.
class NetworkClientShop : protected NetworkClientCore {
 public:
  static NetworkClientShop& Current();

  NetworkClientShop();
  ~NetworkClientShop();

  // The shops as the last successful request found them; the first is the main one.
  const List<Shop>& ShopList() const { return _shopList; }
  // A caller that words a failure itself hears of it in place of the dialog.
  Task<List<Shop>> RequestShopListItem(
      std::function<void(ShopGetListResponseCode)> onFailed = nullptr, CancelToken token = {},
      RequestLevel level = RequestLevel::Block);

  // Never shows a dialog. With isSuppressError the caller gets the answer whatever its code.
  Task<ShopGetPackagesResponse> RequestShopPackage(std::int32_t shopId = 0,
                                                   EnumShopTab tab = EnumShopTab::AVATAR,
                                                   std::int32_t cursor = 0, std::int32_t limit = 0,
                                                   bool isSuppressError = false,
                                                   CancelToken token = {},
                                                   RequestLevel level = RequestLevel::Block);
  // The caller looks at the response code.
  Task<ShopPurchaseResponse> RequestShopPurchase(std::int32_t shopId, std::int32_t packageId,
                                                 std::int32_t amount, CancelToken token = {});
  Task<List<ShopPackage>> RequestShopPackagesByIds(std::vector<std::int32_t> masterShopPackageIds,
                                                   CancelToken token = {});

 private:
  List<Shop> _shopList;
};

}  // namespace Zorvan
