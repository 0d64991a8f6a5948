/*
 * Loads the user's currency movements and turns each into a row for the list. It works in two
 * requests: the history first, then the shop packages that its rows refer to, because the history
 * carries only their ids. The rows are built once both answers are in. Opening the list on each
 * enabling keeps the balance and the rows current.
 */
#include "app/ui/settings/history/BillingHistoryScrollController.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientShop.h"
#include "app/api/ops/currency/CurrencyRecords.h"
#include "app/api/ops/shop/ShopRecords.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

using HistoryRow = CurrencyHistoryResponseHistory;

bool IsPurchaseOfEl(const HistoryRow& row) {
  return row.Sign == 0;
}

// A row with a product id that no package matches gets an empty caption instead of failing.
std::string Describe(const HistoryRow& row, const List<ShopPackage>& packages) {
  if (IsPurchaseOfEl(row)) return Texts::BillingBuyEleText();
  if (row.ProductId == 0) return Texts::FeelText();
  for (const ShopPackage& package : packages) {
    if (package.MasterShopPackageId == row.ProductId) return package.Name.Str();
  }
  return "";
}

BillingHistoryScrollData ToScrollData(const HistoryRow& row, const List<ShopPackage>& packages) {
  // One unreadable date throws, which fails the whole load, since LoadAsync converts the rows in a
  // single pass.
  const std::optional<DateTime> date = DateTime::Parse(row.Date.Str());
  if (!date)
    throw std::runtime_error("The currency history has no date in \"" + row.Date.Str() + "\"");
  return {.Infomation = Describe(row, packages),
          .Value = row.Sign.value_or(0) != 0 ? -row.Amount : row.Amount,
          .ReasonCount = row.ReasonCount,
          .DateTime = *date};
}

}  // namespace

void BillingHistoryScrollController::OnCreate() {
  SetUpPage(Texts::PurchaseHistoryText);
  _billingHistoryScroll->NothingHere = {Texts::NoneBillingHistoryText, "receipt"};
  LocalizedText::Show(_infoCoinTitle, Texts::ElCoinText);
}

void BillingHistoryScrollController::OnEnabled() {
  _coinText->SetText(std::to_string(SignedIn::Character().Coin.Value()));
  // The loader ignores both numbers it is handed, as one call brings everything the list will
  // show.
  _billingHistoryScroll->Open(_billingHistoryScroll->WholeList,
                              [this](int, int, CancelToken token) { return LoadAsync(token); });
}

Task<std::vector<BillingHistoryScrollData>> BillingHistoryScrollController::LoadAsync(
    CancelToken token) {
  const List<HistoryRow> history = co_await NetworkClientItem::Current().RequestCurrencyHistory(
      0, std::nullopt, 100, std::nullopt, token);
  std::vector<std::int32_t> packageIds;
  for (const HistoryRow& row : history) {
    // Skips the rows that Describe captions without a package. Ids that occur twice are sent
    // twice.
    if (!IsPurchaseOfEl(row) && row.ProductId != 0) packageIds.push_back(row.ProductId);
  }
  List<ShopPackage> packages;
  // Without ids the second request is spared, and the empty list of packages is enough for
  // Describe.
  if (!packageIds.empty()) {
    packages = co_await NetworkClientShop::Current().RequestShopPackagesByIds(packageIds, token);
  }

  std::vector<BillingHistoryScrollData> rows;
  for (const HistoryRow& row : history) rows.push_back(ToScrollData(row, packages));
  co_return rows;
}

}  // namespace Zorvan
