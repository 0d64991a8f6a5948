#include "app/api/ops/currency/CurrencyApi.h"
#include "app/api/ops/shop/ShopApi.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/AllHandlers.h"
#include "city/handlers/BirthDate.h"
#include "city/handlers/Limit.h"
#include "city/handlers/Paging.h"
#include "city/server/Call.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"

namespace Zorvan {

namespace {

constexpr std::int32_t MostPackages = 100;

std::int64_t Balance(Call& call) {
  return call.Db.Number("SELECT balance FROM accounts WHERE id = ?", call.AccountId);
}

std::int64_t SoldPackages(Call& call, std::int32_t package) {
  return call.Db.Number("SELECT coalesce(sum(amount), 0) FROM purchases WHERE package_id = ?",
                        package);
}

std::int64_t BoughtPackages(Call& call, std::int32_t package) {
  return call.Db.Number(
      "SELECT coalesce(sum(amount), 0) FROM purchases WHERE package_id = ? AND account_id = ?",
      package, call.AccountId);
}

ShopPackage ToPackage(Call& call, const ShopPackageRow& row) {
  ShopPackage package{.MasterShopPackageId = row.Id,
                      .BasePriceEl = row.BasePrice,
                      .PriceEl = row.Price,
                      .Stocks = row.Stocks,
                      .RestStocks = RestOf(row.Stocks, SoldPackages(call, row.Id)),
                      .UserLimit = row.UserLimit,
                      .RestUserLimit = RestOf(row.UserLimit, BoughtPackages(call, row.Id)),
                      .OpenDate = row.OpenAt,
                      .CloseDate = row.CloseAt,
                      .HasCloseDate = row.CloseAt.Year() < 2099,
                      .Name = row.Name,
                      .NameEn = row.NameEn,
                      .ResourceId = row.ResourceId,
                      .BulkPurchase = row.BulkPurchase};
  if (row.BasePrice > row.Price) {
    package.DiscountPercent = 100 - static_cast<std::int32_t>(row.Price * 100LL / row.BasePrice);
  }
  if (row.BulkPurchase) package.BulkPurchaseCount = MostPackages;
  for (const std::int32_t item : row.Items) package.ShopItems.Add({item, 1});
  return package;
}

ShopGetListResponse ListShops(Call& call) {
  ShopGetListResponse response;
  response.Shops.Edit();
  for (const ShopRow& row : call.Content.Shops) {
    if (!IsBetween(call.Now, row.OpenAt, row.CloseAt)) continue;
    response.Shops.Add({row.Id, row.Name, row.ResourceId, row.NameEn, row.ResourceIdEn,
                        row.TutorialTipsTypeId, row.OpenAt, row.CloseAt});
  }
  return response;
}

ShopGetPackagesResponse ListPackages(Call& call, const ShopGetPackagesRequest& request) {
  if (!FindId(call.Content.Shops, request.MasterShopId)) {
    return {.ResponseCode = ShopGetPackagesResponseCode::_17201};
  }
  List<ShopPackage> packages;
  for (const ShopPackageRow& row : call.Content.ShopPackages) {
    if (row.ShopId != request.MasterShopId || (request.Tab && row.Tab != *request.Tab)) continue;
    if (IsBetween(call.Now, row.OpenAt, row.CloseAt)) packages.Add(ToPackage(call, row));
  }
  const Paging page(request.Cursor, request.Limit);
  ShopGetPackagesResponse response{.ShopPackages = page.Of(packages)};
  response.NextCursor = static_cast<std::int32_t>(page.Offset + response.ShopPackages.size());
  return response;
}

ShopGetPackagesByIdsResponse FindPackages(Call& call, const ShopGetPackagesByIdsRequest& request) {
  ShopGetPackagesByIdsResponse response;
  response.ShopPackages.Edit();
  for (const std::int32_t id : request.MasterShopPackageIds) {
    const auto* row = FindId(call.Content.ShopPackages, id);
    if (row) response.ShopPackages.Add(ToPackage(call, *row));
  }
  return response;
}

ShopPurchaseResponse Buy(Call& call, const ShopPurchaseRequest& request) {
  using Code = ShopPurchaseResponseCode;
  const std::string& owner = OwnCharacter(call);
  const auto* package = FindId(call.Content.ShopPackages, request.MasterShopPackageId);
  if (!FindId(call.Content.Shops, request.MasterShopId)) return {.ResponseCode = Code::_17301};
  if (!package || package->ShopId != request.MasterShopId) return {.ResponseCode = Code::_17302};
  const std::int32_t amount = request.Amount;
  if (amount < 1 || amount > (package->BulkPurchase ? MostPackages : 1)) {
    return {.ResponseCode = Code::_17303};
  }
  if (!IsBetween(call.Now, package->OpenAt, package->CloseAt)) return {.ResponseCode = Code::_17304};
  if (package->Stocks && RestOf(package->Stocks, SoldPackages(call, package->Id)) < amount) {
    return {.ResponseCode = Code::_17306};
  }
  if (package->UserLimit && RestOf(package->UserLimit, BoughtPackages(call, package->Id)) < amount) {
    return {.ResponseCode = Code::_17307};
  }
  const std::int64_t price = std::int64_t{package->Price} * amount;
  if (Balance(call) < price) return {.ResponseCode = Code::_17308};

  call.Db.Run("UPDATE accounts SET balance = balance - ? WHERE id = ?", price, call.AccountId);
  call.Db.Run("INSERT INTO purchases VALUES (?, ?, ?)", call.AccountId, package->Id, amount);
  call.Db.Run(
      "INSERT INTO currency_history (account_id, amount, package_id, reason, count, created_at) "
      "VALUES (?, ?, ?, 'shop', ?, ?)",
      call.AccountId, -price, package->Id, amount, call.Now);
  for (std::int32_t i = 0; i < amount; ++i) {
    for (const std::int32_t item : package->Items) {
      GrantItem(call, {.Owner = owner, .MasterItemId = item});
    }
  }
  const ShopPackage after = ToPackage(call, *package);
  return {.Stocks = after.Stocks,
          .RestStocks = after.RestStocks,
          .UserLimit = after.UserLimit,
          .RestUserLimit = after.RestUserLimit,
          .PurchasedAmount = amount};
}

CurrencyHistoryResponse History(Call& call, const CurrencyHistoryRequest& request) {
  CurrencyHistoryResponse response;
  response.History.Edit();
  const Paging page(request.Offset.value_or(0), request.Limit.value_or(0));
  for (const DatabaseRow& row :
       call.Db.All("SELECT * FROM currency_history WHERE account_id = ?1 "
                   "AND (?2 IS NULL OR (amount < 0) = (?2 <> 0)) "
                   "ORDER BY id DESC LIMIT ?3 OFFSET ?4",
                   call.AccountId, request.Sign, page.Limit, page.Offset)) {
    const std::int32_t amount = row.Int("amount");
    response.History.Add({.Sign = amount < 0 ? 1 : 0,
                          .Amount = std::abs(amount),
                          .ProductId = row.Int("package_id"),
                          .Reason = row.Text("reason"),
                          .ReasonCount = row.Int("count"),
                          .Date = row.Date("created_at").Format("O")});
  }
  return response;
}

// What a user of this age may spend in a month, in yen; 0 without a limit.
std::int32_t MonthlyLimit(DateTime now, std::int64_t birthDate) {
  const std::int64_t age = AgeOn(now, birthDate);
  return age < 16 ? 5000 : age < 18 ? 20000 : 0;
}

CurrencyBeginPurchaseResponse BeginPurchase(Call& call,
                                            const CurrencyBeginPurchaseRequest& request) {
  using Code = CurrencyBeginPurchaseResponseCode;
  const CurrencyPack* pack = FindId(call.Content.CurrencyPacks, request.MasterShopElId);
  if (!pack) return {.ResponseCode = Code::_15401};
  const auto birthDate =
      call.Db.Number("SELECT birth_date FROM accounts WHERE id = ?", call.AccountId);
  if (!birthDate) return {.ResponseCode = Code::_15402};
  const std::int32_t limit = MonthlyLimit(call.Now, birthDate);
  if (!limit) return {};
  const DateTime month(call.Now.Year(), call.Now.Month(), 1, 0, 0, 0, 0, DateTime::Kind::Utc);
  const std::int32_t rest =
      RestOf(limit, call.Db.Number("SELECT coalesce(sum(price), 0) FROM store_orders "
                                 "WHERE account_id = ? AND created_at >= ?",
                                 call.AccountId, month));
  return {.ResponseCode = pack->Price > rest ? Code::_15403 : Code::_0,
          .HasLimit = true,
          .BeforeRestLimit = rest};
}

void AddCurrency(Database& db, std::int64_t account, const CurrencyPack& pack, DateTime now) {
  db.Run("UPDATE accounts SET balance = balance + ? WHERE id = ?", pack.Amount, account);
  db.Run(
      "INSERT INTO currency_history (account_id, amount, reason, count, created_at) "
      "VALUES (?, ?, 'store', 1, ?)",
      account, pack.Amount, now);
}

CurrencyDebugAddResponse DebugAdd(Call& call, const CurrencyDebugAddRequest& request) {
  for (const std::int32_t id : request.MasterShopElIds) {
    const CurrencyPack* pack = FindId(call.Content.CurrencyPacks, id);
    if (!call.IsGameMaster || !pack) return {CurrencyDebugAddResponseCode::_150501};
    AddCurrency(call.Db, call.AccountId, *pack, call.Now);
  }
  return {};
}

}  // namespace

bool City::CompleteStoreOrder(const std::string& orderId, const std::string& userId,
                              const std::string& productId) {
  const CurrencyPack* pack = FindRow(
      _content->CurrencyPacks, [&](const CurrencyPack& row) { return row.ProductId == productId; });
  bool isNew = false;
  Edit([&](Database& db) {
    const std::int64_t account = db.Number("SELECT id FROM accounts WHERE user_id = ?", userId);
    const DateTime now = _options.Clock();
    isNew = pack && account &&
            db.Run("INSERT OR IGNORE INTO store_orders VALUES (?, ?, ?, ?)", orderId, account,
                   pack->Price, now) > 0;
    if (isNew) AddCurrency(db, account, *pack, now);
  });
  return isNew;
}

void AddShopHandlers(Handlers& handlers) {
  handlers.On(ShopApi::ShopGetListPost, ListShops);
  handlers.On(ShopApi::ShopGetPackagesPost, ListPackages);
  handlers.On(ShopApi::ShopGetPackagesByIdsPost, FindPackages);
  handlers.On(ShopApi::ShopPurchasePost, Buy);

  handlers.On(CurrencyApi::CurrencyGetPost, [](Call& call) {
    return CurrencyGetResponse{.Amount = Balance(call)};
  });
  handlers.On(CurrencyApi::CurrencyHistoryPost, History);
  handlers.On(CurrencyApi::CurrencyStoreElListPost, [](Call& call) {
    CurrencyStoreElListResponse response;
    for (const CurrencyPack& pack : call.Content.CurrencyPacks) {
      response.StoreItems.Add(
          {pack.Id, pack.ProductId, pack.ThumbnailAddress, pack.Price, pack.Amount});
    }
    return response;
  });
  handlers.On(CurrencyApi::CurrencyBeginPurchasePost, BeginPurchase);
  handlers.On(CurrencyApi::CurrencyDebugAddPost, DebugAdd);
}

}  // namespace Zorvan
