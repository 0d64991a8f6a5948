/*
 * Fetches owned items, stamp cards and currency data, and makes the request that comes before a
 * purchase. The item list and the balance of category 0 are published to AnsweredState, where
 * other code picks them up; the other methods give their answer to the caller alone. Where a
 * refusal comes back as a response, the method compares the response code with _0 before it relies
 * on the rest.
 */
#include "app/api/facade/NetworkClientItem.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/ItemPages.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/currency/CurrencyApi.h"
#include "app/api/ops/item/ItemApi.h"

namespace Zorvan {

NetworkClientItem& NetworkClientItem::Current() { return Client(); }

Task<> NetworkClientItem::RequestItemInventory(RequestLevel level, CancelToken token) {
  // AllItems asks page by page and supplies the offset, with up to 1000 items to a page. The
  // lambda copies level and token, since it may run again after a suspension. Publishing waits for
  // the whole list, so a failure on a later page leaves the earlier items in place.
  const auto items = co_await AllItems<ItemInventoryResponse>(
      &ItemInventoryResponse::InventoryItems, [=](std::int32_t offset) {
        return Call(ItemApi::ItemInventoryPost, {.Limit = 1000, .Offset = offset}, token,
                    {.Level = level,
                     .OnError = CodePolicy::ShowUnlessSilent,
                     .SuppressErrors = level == RequestLevel::Silent});
      });
  AnsweredState::Current().Items.Publish(items);
}

Task<Box<StampCard>> NetworkClientItem::RequestStampCardAsync(String itemId, RequestLevel level,
                                                              CancelToken token) {
  return Call<&ItemGetStampCardResponse::StampCard>(ItemApi::ItemGetStampCardPost,
                                                    {.ItemId = itemId}, token, {.Level = level});
}

// Returns the added items but does not publish them; the shared item list changes with the next
// RequestItemInventory.
Task<List<ItemDetails>> NetworkClientItem::RequestItemDebugAdd(
    std::vector<ItemDebugAddRequestMasterItemIds> masterItemIds, CancelToken token) {
  return Call<&ItemDebugAddResponse::AddedItems>(ItemApi::ItemDebugAddPost,
                                                 {.MasterItemIds = masterItemIds}, token);
}

Task<> NetworkClientItem::RequestCurrencyGet(std::int32_t category, CancelToken token) {
  const CurrencyGetResponse response =
      co_await Call(CurrencyApi::CurrencyGetPost, {.Category = category}, token,
                    {.OnError = CodePolicy::ShowAndReturn});
  // With ShowAndReturn a refusal arrives here as a response, whose amount must not be taken for a
  // balance. Category 2 with code _0 also stops here, so it can't overwrite the coins.
  if (response.ResponseCode != CurrencyGetResponseCode::_0 || category != 0) co_return;
  AnsweredState::Current().Coin.Publish(response.Amount);
}

// The parameters are not in the order of the request's fields. Offset and limit share a type, as
// do sign and category, so a mix-up would compile; the field names below keep them apart.
Task<List<CurrencyHistoryResponseHistory>> NetworkClientItem::RequestCurrencyHistory(
    std::int64_t offset, std::optional<std::int32_t> sign, std::int64_t limit,
    std::optional<std::int32_t> category, CancelToken token) {
  return Call<&CurrencyHistoryResponse::History>(
      CurrencyApi::CurrencyHistoryPost,
      {.Category = category, .Sign = sign, .Offset = offset, .Limit = limit}, token);
}

Task<List<CurrencyStoreElListResponseStoreItems>> NetworkClientItem::RequestStoreElList(
    CancelToken token) {
  constexpr std::int32_t platformStore = 1;
  return Call<&CurrencyStoreElListResponse::StoreItems>(CurrencyApi::CurrencyStoreElListPost,
                                                        {.Store = platformStore}, token);
}

Task<std::pair<bool, CurrencyBeginPurchaseResponse>>
NetworkClientItem::RequestCurrencyBeginPurchase(std::int32_t masterShopElId, CancelToken token) {
  // Return lets a refusal through without a dialog. The pair then holds false and the full
  // response, from which the caller can read the code.
  const CurrencyBeginPurchaseResponse response =
      co_await Call(CurrencyApi::CurrencyBeginPurchasePost, {.MasterShopElId = masterShopElId},
                    token, {.OnError = CodePolicy::Return});
  co_return std::pair(response.ResponseCode == CurrencyBeginPurchaseResponseCode::_0, response);
}

}  // namespace Zorvan
