/*
 * Fetches the shops and their packages and sends purchases. A successful shop list is also kept in
 * the client, where ShopList() reads it later without a request; packages and purchases are not
 * kept. The methods differ mainly in who handles a failure: this code, the caller or the called
 * helper.
 */
#include "app/api/facade/NetworkClientShop.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/shop/ShopApi.h"

namespace Zorvan {

NetworkClientShop& NetworkClientShop::Current() { return Client(); }

// Defined here because Shop is incomplete in the header, and the stored list needs the full type
// to be destroyed.
NetworkClientShop::NetworkClientShop() = default;
NetworkClientShop::~NetworkClientShop() = default;

Task<List<Shop>> NetworkClientShop::RequestShopListItem(
    std::function<void(ShopGetListResponseCode)> onFailed, CancelToken token, RequestLevel level) {
  const ShopGetListResponse response = co_await Call(
      ShopApi::ShopGetListPost, {}, token, {.Level = level, .OnError = CodePolicy::Return});
  if (response.ResponseCode != ShopGetListResponseCode::_0) {
    // An empty std::function tests false, so the dialog appears only when no handler was given.
    onFailed ? onFailed(response.ResponseCode) : ShowError(response.ResponseCode);
    // Thrown after the handler too, so a failure never reaches the assignment below and the last
    // good list survives.
    throw Canceled();
  }
  _shopList = response.Shops;
  co_return response.Shops;
}

Task<ShopGetPackagesResponse> NetworkClientShop::RequestShopPackage(
    std::int32_t shopId, EnumShopTab tab, std::int32_t cursor, std::int32_t limit,
    bool isSuppressError, CancelToken token, RequestLevel level) {
  return Call(
      ShopApi::ShopGetPackagesPost,
      {.MasterShopId = shopId, .Tab = tab, .Cursor = cursor, .Limit = limit}, token,
      {.Level = level, .OnError = isSuppressError ? CodePolicy::Return : CodePolicy::Cancel});
}

Task<ShopPurchaseResponse> NetworkClientShop::RequestShopPurchase(std::int32_t shopId,
                                                                  std::int32_t packageId,
                                                                  std::int32_t amount,
                                                                  CancelToken token) {
  return Call(ShopApi::ShopPurchasePost,
              {.MasterShopId = shopId, .MasterShopPackageId = packageId, .Amount = amount}, token,
              {.OnError = CodePolicy::Return});
}

Task<List<ShopPackage>> NetworkClientShop::RequestShopPackagesByIds(
    std::vector<std::int32_t> masterShopPackageIds, CancelToken token) {
  return Call<&ShopGetPackagesByIdsResponse::ShopPackages>(
      ShopApi::ShopGetPackagesByIdsPost, {.MasterShopPackageIds = masterShopPackageIds}, token);
}

}  // namespace Zorvan
