/*
 * Lists shops and their packages, and sells packages for the city's currency. ToPackage is the
 * centre: it combines a package's row with past purchases and with what the customer owns, and
 * gives price, stock and limits. Lists and purchases both go through it, so a customer pays the
 * price that the list shows as long as nothing has changed in between. A purchase makes all its
 * checks before its first write, then takes the money, records the sale and delivers the items.
 */
#include <set>

#include "app/api/ops/shop/ShopApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/handlers/Limit.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Currency.h"
#include "city/store/Items.h"
#include "city/store/Language.h"
#include "city/store/Paging.h"
#include "city/store/Rewards.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// The most of one package in a single purchase; it also stands in for a missing limit where the
// app is told how many it may buy.
constexpr std::int32_t MostPackages = 100;

// What the customer can see of the shop.
struct Customer {
  bool ReadsEnglish = false;
  // Of the things that are of use once, with those that wait in the present box. No package brings
  // them again.
  std::set<std::int64_t> Owned;
};

Customer CustomerOf(Call& call) {
  Customer customer{.ReadsEnglish = ReadsEnglish(call)};
  // Presents count while they are unopened and haven't expired. UNION drops what is in both
  // tables.
  for (const DatabaseRow& row :
       call.Db.All("SELECT master_item_id FROM items WHERE character_id = ?1 "
                   "UNION SELECT master_item_id FROM presents WHERE character_id = ?1 "
                   "AND opened_at IS NULL AND (expires_at IS NULL OR expires_at > ?2)",
                   call.CharacterId, call.Now)) {
    const std::int64_t item = row.Number("master_item_id");
    // Anything that can be used more than once is left out, so it never lowers a price and is
    // delivered again each time.
    if (IsOfUseOnce(call, item)) customer.Owned.insert(item);
  }
  return customer;
}

// All count from the day on which the sale began.
std::int64_t SoldPackages(Call& call, const ShopPackageRow& package) {
  return call.Db.Number(
      "SELECT coalesce(sum(amount), 0) FROM purchases WHERE package_id = ? AND bought_at >= ?",
      package.Id, package.OpenAt);
}
// Counts the purchases of all accounts with the same address as the caller's, the caller's own
// among them.
std::int64_t SoldToNeighbours(Call& call, const ShopPackageRow& package) {
  return call.Db.Number(
      "SELECT coalesce(sum(amount), 0) FROM purchases JOIN accounts ON accounts.id = account_id "
      "WHERE package_id = ? AND bought_at >= ? "
      "AND address = (SELECT address FROM accounts WHERE id = ?)",
      package.Id, package.OpenAt, call.AccountId);
}
std::int64_t BoughtPackages(Call& call, const ShopPackageRow& package) {
  return call.Db.Number(
      "SELECT coalesce(sum(amount), 0) FROM purchases WHERE package_id = ? AND account_id = ? "
      "AND bought_at >= ?",
      package.Id, call.AccountId, package.OpenAt);
}

// What can't be used twice is sold once to each, and not to those who have it from elsewhere.
void LimitToUse(Call& call, const Customer& customer, const ShopPackageRow& row,
                ShopPackage& package) {
  const auto& items = row.Items;
  // One item that can be used again is enough to leave the limits alone. A package without items
  // passes this test and the next one, and so ends with nothing left to buy.
  if (!std::ranges::all_of(items, [&](auto item) { return IsOfUseOnce(call, item); })) return;
  const bool hasAll = std::ranges::all_of(items, [&](auto item) { return customer.Owned.contains(item); });
  package.RestUserLimit = hasAll ? 0 : package.UserLimit ? std::min(package.RestUserLimit, 1) : 1;
  package.UserLimit = 1;
}

// What a thing is worth within its set: what it costs alone. Those that are sold in sets only share
// the rest.
std::int64_t WorthOf(const Call& call, const ShopPackageRow& set, std::int32_t item) {
  // The item must be one of the set: having no price, it is then counted itself, so count is at
  // least 1. In a set of 1000 with items at 300 and 200 and two without a price, those two are
  // worth 250 each. Where the priced ones cost more than the whole set, the worth is 1, never 0 or
  // less.
  if (const std::int64_t price = PriceOf(call, item)) return price;
  std::int64_t rest = set.BasePrice, count = 0;
  for (const std::int32_t other : set.Items) {
    const std::int64_t price = PriceOf(call, other);
    rest -= price;
    count += price == 0;
  }
  return std::max<std::int64_t>(rest / count, 1);
}

// Nobody pays for what they have already.
std::int32_t PriceFor(const Call& call, const Customer& customer, const ShopPackageRow& row) {
  const auto isOwned = [&](std::int32_t item) { return customer.Owned.contains(item); };
  // Who has all of it can't buy it, and sees the usual price.
  if (std::ranges::none_of(row.Items, isOwned) || std::ranges::all_of(row.Items, isOwned)) {
    return row.Price;
  }
  // The customer pays the share of the worth that is delivered. A set for 800 whose items are
  // worth 300, 200, 250 and 250, of which the first is owned, costs 800 * 700 / 1000 = 560. The
  // division rounds down.
  std::int64_t all = 0, delivered = 0;
  for (const std::int32_t item : row.Items) {
    const std::int64_t worth = WorthOf(call, row, item);
    all += worth;
    if (!isOwned(item)) delivered += worth;
  }
  return static_cast<std::int32_t>(row.Price * delivered / all);
}

ShopPackage ToPackage(Call& call, const Customer& customer, const ShopPackageRow& row) {
  // The first item lends its name and picture to a package that has none of its own.
  const MasterItem* first = row.Items.empty() ? nullptr : MasterOf(call, row.Items[0]);
  // Also true when there is no first item, so that first is not read below when it is null.
  const bool hasName = !row.Name.empty() || !first;
  // What has no limit needs no counting.
  const std::int32_t rest = row.Stocks ? RestOf(row.Stocks, SoldPackages(call, row)) : 0;
  const std::int64_t bought = row.UserLimit ? BoughtPackages(call, row) : 0;
  ShopPackage package{.MasterShopPackageId = row.Id,
                      .BasePriceEl = std::max(row.BasePrice, row.Price),
                      .PriceEl = PriceFor(call, customer, row),
                      .Stocks = row.Stocks,
                      .RestStocks = RestForCaller(rest, [&] { return SoldToNeighbours(call, row); }),
                      .UserLimit = row.UserLimit,
                      .RestUserLimit = RestOf(row.UserLimit, bought),
                      .OpenDate = row.OpenAt,
                      .CloseDate = row.CloseAt,
                      .HasCloseDate = row.CloseAt.Year() < 2099,
                      .NameEn = hasName ? row.NameEn : first->NameEn,
                      .ResourceId = row.ResourceId.empty() && first ? first->AddressS : row.ResourceId,
                      // The next one of a set may bring less, for another price.
                      .BulkPurchase = row.BulkPurchase && std::ranges::none_of(row.Items, [&](auto item) {
                        return IsOfUseOnce(call, item);
                      })};
  // Apps show this one, whatever language they speak.
  package.Name =
      InLanguage(customer.ReadsEnglish, hasName ? row.Name : first->Name, package.NameEn);
  // The discount is that of the row, not of this customer's own price. From 1000 down to 750 makes
  // 25, and fractions are cut off.
  if (row.BasePrice > row.Price) {
    package.DiscountPercent =
        static_cast<std::int32_t>((row.BasePrice - row.Price) * 100LL / row.BasePrice);
  }
  // Lowers the limits filled in above, and the count for bulk purchases below reads them, so it
  // has to stand between the two.
  LimitToUse(call, customer, row, package);
  // Stocks or a user limit of 0 mean that there is none, so the ceiling takes their place. With 30
  // in stock and no user limit, 30 can be bought at once.
  if (package.BulkPurchase) {
    package.BulkPurchaseCount =
        std::min({MostPackages, package.Stocks ? package.RestStocks : MostPackages,
                  package.UserLimit ? package.RestUserLimit : MostPackages});
  }
  // What the customer has already is shown with a count of 0, just as Buy leaves it out.
  for (const std::int32_t item : row.Items) {
    package.ShopItems.Add({item, customer.Owned.contains(item) ? 0 : 1});
  }
  return package;
}

// Nobody sells what has been retired.
bool IsOnSale(const Call& call, const ShopPackageRow& row) {
  if (!IsBetween(call.Now, row.OpenAt, row.CloseAt)) return false;
  for (const std::int32_t item : row.Items) {
    // A single unknown item takes the whole package off sale, and the log names both for the
    // operator.
    if (MasterOf(call, item)) continue;
    call.Town.Log().Note("Package " + std::to_string(row.Id) +
                         " of the shop has an unknown item, " + std::to_string(item));
    return false;
  }
  return true;
}

ShopGetListResponse ListShops(Call& call) {
  const bool isEnglish = ReadsEnglish(call);
  ShopGetListResponse response;
  response.Shops.Edit();
  for (const ShopRow& row : call.Content.Shops) {
    if (!IsBetween(call.Now, row.OpenAt, row.CloseAt)) continue;
    response.Shops.Add({row.Id, InLanguage(isEnglish, row.Name, row.NameEn), row.ResourceId,
                        row.NameEn, row.ResourceIdEn, row.TutorialTipsTypeId, row.OpenAt,
                        row.CloseAt});
  }
  return response;
}

ShopGetPackagesResponse ListPackages(Call& call, const ShopGetPackagesRequest& request) {
  if (!FindId(call.Content.Shops, request.MasterShopId)) {
    return {.ResponseCode = ShopGetPackagesResponseCode::_17201};
  }
  const Customer customer = CustomerOf(call);
  List<ShopPackage> packages;
  for (const ShopPackageRow& row : call.Content.ShopPackages) {
    if (row.ShopId != request.MasterShopId || (request.Tab && row.Tab != *request.Tab)) continue;
    if (IsOnSale(call, row)) packages.Add(ToPackage(call, customer, row));
  }
  // The page is cut after filtering, so the cursor counts packages on sale in this shop and tab,
  // not rows. From offset 20 with 10 delivered, the next cursor is 30; an empty page leaves it
  // where it was.
  const Paging page(request.Cursor, request.Limit);
  ShopGetPackagesResponse response{.ShopPackages = page.Of(packages)};
  response.NextCursor = static_cast<std::int32_t>(page.Offset + response.ShopPackages.size());
  return response;
}

// Also of packages that are sold no more: the history names them.
ShopGetPackagesByIdsResponse FindPackages(Call& call, const ShopGetPackagesByIdsRequest& request) {
  const Customer customer = CustomerOf(call);
  ShopGetPackagesByIdsResponse response;
  response.ShopPackages.Edit();
  // An id that is named twice is answered once, and an unknown one not at all.
  for (const std::int32_t id : Distinct(request.MasterShopPackageIds)) {
    const auto* row = FindId(call.Content.ShopPackages, id);
    if (row) response.ShopPackages.Add(ToPackage(call, customer, *row));
  }
  return response;
}

ShopPurchaseResponse Buy(Call& call, const ShopPurchaseRequest& request) {
  using Code = ShopPurchaseResponseCode;
  OwnCharacter(call);
  const ShopPackageRow* row = FindId(call.Content.ShopPackages, request.MasterShopPackageId);
  if (!FindId(call.Content.Shops, request.MasterShopId)) return {.ResponseCode = Code::_17301};
  if (!row || row->ShopId != request.MasterShopId) return {.ResponseCode = Code::_17302};
  const Customer customer = CustomerOf(call);
  // Price and limits are worked out anew here; the request brings only ids and an amount.
  const ShopPackage package = ToPackage(call, customer, *row);
  const std::int32_t amount = request.Amount;
  // Checked before the amount is used in any sum: from 1 to 100 for bulk packages, otherwise
  // exactly 1.
  if (amount < 1 || amount > (package.BulkPurchase ? MostPackages : 1)) {
    return {.ResponseCode = Code::_17303};
  }
  if (!IsOnSale(call, *row)) return {.ResponseCode = Code::_17304};
  if (package.Stocks && package.RestStocks < amount) return {.ResponseCode = Code::_17306};
  // Also stops those who own everything in a package of things of use once, as LimitToUse has left
  // them 0.
  if (package.UserLimit && package.RestUserLimit < amount) return {.ResponseCode = Code::_17307};
  const auto hasRoom = [&](std::int32_t item) {
    // An item may be in a package several times: two of it in each of 3 packages need room for 6.
    return HasRoomFor(call, call.CharacterId, item, amount * std::ranges::count(row->Items, item));
  };
  if (!std::ranges::all_of(row->Items, hasRoom)) return {.ResponseCode = Code::_17307};
  // Widened before the multiplication, so that a high price times 100 doesn't overflow.
  const std::int64_t price = std::int64_t{package.PriceEl} * amount;
  if (BalanceOf(call) < price) return {.ResponseCode = Code::_17308};

  ChangeBalance(call,
                {.Amount = -price, .Reason = "shop", .PackageId = row->Id, .Count = amount});
  // This row is what the three counting queries above add up, so stock and limits shrink through
  // it alone.
  call.Db.Run(
      "INSERT INTO purchases (account_id, package_id, amount, bought_at) VALUES (?, ?, ?, ?)",
      call.AccountId, row->Id, amount, call.Now);
  for (std::int32_t i = 0; i < amount; ++i) {
    for (const std::int32_t item : row->Items) {
      // Owned is as it was before the purchase, the same set that the price was based on. It
      // doesn't grow in this loop, and needn't from round to round: packages with things of use
      // once are never sold in bulk.
      if (!customer.Owned.contains(item))
        GrantItem(call, {.Owner = call.CharacterId, .MasterItemId = item});
    }
  }
  HandOutRewards(call);
  // Customer and limits are read again, since the purchase has changed both. A package of things
  // of use once now has 0 left.
  const ShopPackage after = ToPackage(call, CustomerOf(call), *row);
  return {.Stocks = after.Stocks,
          .RestStocks = after.RestStocks,
          .UserLimit = after.UserLimit,
          .RestUserLimit = after.RestUserLimit,
          .PurchasedAmount = amount};
}

}  // namespace

void AddShopHandlers(Handlers& handlers) {
  handlers.On(ShopApi::ShopGetListPost, ListShops);
  handlers.On(ShopApi::ShopGetPackagesPost, ListPackages);
  handlers.On(ShopApi::ShopGetPackagesByIdsPost, FindPackages);
  handlers.On(ShopApi::ShopPurchasePost, Buy);
}

}  // namespace Zorvan
