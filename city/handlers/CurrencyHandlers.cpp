/*
 * Serves the currency calls: balance, history, the list of packs and the buying of them. Buying
 * takes two steps. BeginPurchase only tells whether a pack fits what a minor may still spend;
 * CompleteOrder checks that again, writes the order to store_orders and credits the pack through
 * ChangeBalance. Both take the limit from RestThisMonth, which sums the prices in store_orders
 * since the month began, so the rows that CompleteOrder writes are what the next check counts.
 */
#include <optional>

#include "app/api/ops/currency/CurrencyApi.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/BirthDate.h"
#include "city/handlers/Deposits.h"
#include "city/handlers/Limit.h"
#include "city/handlers/StoreOrder.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HttpError.h"
#include "city/store/Characters.h"
#include "city/store/CityDay.h"
#include "city/store/Currency.h"
#include "city/store/Paging.h"
#include "engine/http/HttpRequest.h"
#include "engine/json/Json.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

constexpr std::size_t LargestOrder = 1000;
// Nothing is charged here, so nothing else keeps anybody from ordering without end.
constexpr std::int64_t MostOrdersADay = 50;

CurrencyHistoryResponse History(Call& call, const CurrencyHistoryRequest& request) {
  CurrencyHistoryResponse response;
  response.History.Edit();
  const Paging page(request.Offset.value_or(0), request.Limit.value_or(0));
  // Without a Sign the filter lets all rows through; 0 keeps amounts of zero and more, and any
  // other number keeps the negative ones. The highest id comes first.
  for (const DatabaseRow& row :
       call.Db.All("SELECT * FROM currency_history WHERE account_id = ?1 "
                   "AND (?2 IS NULL OR (amount < 0) = (?2 <> 0)) "
                   "ORDER BY id DESC LIMIT ?3 OFFSET ?4",
                   call.AccountId, request.Sign, page.Limit, page.Offset)) {
    // The sign and the size travel apart: an amount of -300 goes out as Sign 1 and Amount 300, in
    // line with the Sign that a request filters by.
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

// What a minor may still spend this month, in yen. Adults have no limit. Whoever has not told their
// age counts as a child.
std::optional<std::int32_t> RestThisMonth(Call& call, std::int64_t birthDate) {
  const std::int64_t age = birthDate ? AgeAt(call.Now, birthDate) : 0;
  if (age >= 18) return std::nullopt;
  const DateTime today = CityDay::Reading(call.Now);
  // Under 16 the limit is 5000, at 16 and 17 it is 10000. A sum over no rows is NULL in SQL, which
  // coalesce turns into 0. For somebody of 15 with orders of 1200 and 800 this month, RestOf gets
  // 5000 and 2000.
  return RestOf(age < 16 ? 5000 : 10000,
                call.Db.Number("SELECT coalesce(sum(price), 0) FROM store_orders "
                               "WHERE account_id = ? AND created_at >= ?",
                               call.AccountId,
                               CityDay::Moment(DateTime(today.Year(), today.Month(), 1))));
}

std::int64_t BirthDateOf(Call& call) {
  return call.Db.Number("SELECT birth_date FROM accounts WHERE id = ?", call.AccountId);
}

CurrencyBeginPurchaseResponse BeginPurchase(Call& call,
                                            const CurrencyBeginPurchaseRequest& request) {
  using Code = CurrencyBeginPurchaseResponseCode;
  const CurrencyPack* pack = FindId(call.Content.CurrencyPacks, request.MasterShopElId);
  if (!pack) return {.ResponseCode = Code::_15401};
  const std::int64_t birthDate = BirthDateOf(call);
  // RestThisMonth would take a missing birth date for a child's; here it gets a code of its own
  // before any limit is worked out.
  if (!birthDate) return {.ResponseCode = Code::_15402};
  const auto rest = RestThisMonth(call, birthDate);
  if (!rest) return {};
  // A price equal to the rest still fits: with 3000 left, a pack for 3000 gets _0 and one for 3001
  // gets _15403. Nothing is written, so asking again changes nothing.
  return {.ResponseCode = pack->Price > *rest ? Code::_15403 : Code::_0,
          .HasLimit = true,
          .BeforeRestLimit = *rest};
}

CurrencyStoreElListResponse ListPacks(Call& call) {
  CurrencyStoreElListResponse response;
  for (const CurrencyPack& pack : call.Content.CurrencyPacks) {
    response.StoreItems.Add(
        {pack.Id, pack.ProductId, pack.ThumbnailAddress, pack.Price, pack.Amount});
  }
  return response;
}

CurrencyDebugAddResponse DebugAddCurrency(Call& call, const CurrencyDebugAddRequest& request) {
  for (const std::int32_t id : request.MasterShopElIds) {
    const CurrencyPack* pack = FindId(call.Content.CurrencyPacks, id);
    if (!call.IsGameMaster || !pack) return {CurrencyDebugAddResponseCode::_150501};
    // The same credit and reason as for a completed order, but no row in store_orders, so it does
    // not count towards a minor's month. An id named twice is credited twice.
    ChangeBalance(call, {.Amount = pack->Amount, .Reason = "store"});
  }
  return {};
}

StoreOrder ReadOrder(const Call& call) {
  try {
    // A request without a body is parsed as empty text. Only a JsonError becomes a 400 with the
    // parser's own message; other exceptions pass through.
    return FromJson<StoreOrder>(call.Http.Body.value_or(""));
  } catch (const JsonError& error) {
    throw HttpError(400, error.what());
  }
}

HttpResponse CompleteOrder(Call& call, const PathValues&) {
  constexpr std::string_view scheme = "Bearer ";
  const std::string header = call.Http.Headers.Get("Authorization");
  // The token is what follows the seven characters of the scheme. Without such a header the call
  // goes on with the account it has, if any, and the next line turns away those with none.
  if (header.starts_with(scheme)) SignInWithToken(call, header.substr(scheme.size()));
  if (!call.AccountId) throw HttpError(401, "not signed in");
  const StoreOrder order = ReadOrder(call);
  const CurrencyPack* pack = FindRow(call.Content.CurrencyPacks, [&](const CurrencyPack& row) {
    return row.ProductId == order.ProductId;
  });
  if (!pack) throw HttpError(404, "no such product");
  // Has to come before the INSERT. Afterwards the sum would hold this order too, and its price
  // would be counted twice in the comparison below.
  const auto rest = RestThisMonth(call, BirthDateOf(call));
  // The price is that of the pack, not one that the order names. An order id that is there already
  // adds no row and gets the same 204 as the first time, so an app may send an order again without
  // being credited twice.
  if (!call.Db.Run("INSERT OR IGNORE INTO store_orders (order_id, account_id, price, created_at) "
                   "VALUES (?, ?, ?, ?)",
                   order.OrderId, call.AccountId, pack->Price, call.Now)) {
    return HttpResponse::Answer(204);
  }
  // The new row is in this count already, so 50 orders within 24 hours pass and the 51st is
  // refused. The window moves with the clock and does not start at midnight.
  if (call.Db.Number("SELECT count(*) FROM store_orders WHERE account_id = ? AND created_at > ?",
                     call.AccountId, call.Now - TimeSpan::FromDays(1)) > MostOrdersADay) {
    throw HttpError(429, "too many orders today");
  }
  CountDeposit(call, "order");
  // Whoever has asked in two windows at once is told here.
  if (rest && pack->Price > *rest) throw HttpError(403, "more than a minor may spend this month");
  ChangeBalance(call, {.Amount = pack->Amount, .Reason = "store"});
  return HttpResponse::Answer(204);
}

}  // namespace

void AddCurrencyHandlers(Handlers& handlers) {
  handlers.On(CurrencyApi::CurrencyGetPost,
              [](Call& call) { return CurrencyGetResponse{.Amount = BalanceOf(call)}; });
  handlers.On(CurrencyApi::CurrencyHistoryPost, History);
  handlers.On(CurrencyApi::CurrencyStoreElListPost, ListPacks);
  handlers.On(CurrencyApi::CurrencyBeginPurchasePost, BeginPurchase);
  handlers.On(CurrencyApi::CurrencyDebugAddPost, DebugAddCurrency);
  // The one route here that is a page rather than an API call, which is why CompleteOrder answers
  // with HTTP statuses where the others use response codes.
  handlers.OnPage(ApiMethod::Post, StoreOrdersPath, CompleteOrder, Effort::Little, LargestOrder);
}

}  // namespace Zorvan
