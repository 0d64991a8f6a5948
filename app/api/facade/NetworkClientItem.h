#pragma once

#include <optional>
#include <utility>

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

struct CurrencyBeginPurchaseResponse;
struct CurrencyHistoryResponseHistory;
struct CurrencyStoreElListResponseStoreItems;
struct ItemDebugAddRequestMasterItemIds;
struct ItemDetails;
struct StampCard;

// Owned items and the in-app currency.
class NetworkClientItem : protected NetworkClientCore {
 public:
  static NetworkClientItem& Current();

  // All owned items; they replace those that the character's inventory holds.
  Task<> RequestItemInventory(RequestLevel level = RequestLevel::Block, CancelToken token = {});
  // The state of a stamp card that the player owns.
  Task<Box<StampCard>> RequestStampCardAsync(String itemId,
                                             RequestLevel level = RequestLevel::Block,
                                             CancelToken token = {});
  Task<List<ItemDetails>> RequestItemDebugAdd(
      std::vector<ItemDebugAddRequestMasterItemIds> masterItemIds, CancelToken token = {});

  // The balance of category 0 is the one that the player sees. A refusal is shown, and the caller
  // goes on.
  Task<> RequestCurrencyGet(std::int32_t category = 0, CancelToken token = {});
  Task<List<CurrencyHistoryResponseHistory>> RequestCurrencyHistory(
      std::int64_t offset = 0, std::optional<std::int32_t> sign = std::nullopt,
      std::int64_t limit = 100, std::optional<std::int32_t> category = std::nullopt,
      CancelToken token = {});
  Task<List<CurrencyStoreElListResponseStoreItems>> RequestStoreElList(CancelToken token = {});
  // Whether the player may buy a pack in the platform's store. The currency shop words refusals.
  Task<std::pair<bool, CurrencyBeginPurchaseResponse>> RequestCurrencyBeginPurchase(
      std::int32_t masterShopElId, CancelToken token = {});
};

}  // namespace Zorvan
