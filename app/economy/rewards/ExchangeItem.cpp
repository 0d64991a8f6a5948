/*
 * Draws an offered item with its name, closing time and limits. The optional elements decide what
 * else appears: a stock element brings the rest of the stock, a possession text brings the number
 * owned and dims the icon when the cost is not covered. The offer's master row must be set, as it
 * is read without a check.
 */
#include "app/economy/rewards/ExchangeItem.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/tables/ExchangeTables.h"
#include "app/text/DateTimeExtensions.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

// From 10000 up the stock is a fixed text, while 9999 is still a number. A rest of 1000 for the
// user reads as 999 in the over-limit wording; 999 is shown as it is.
constexpr std::int32_t ManyStocks = 10000, LargestLimit = 999;

}  // namespace

void ExchangeItem::OnCreate() {
  TextStyle style = _name->Style();
  style.Overflow = TextOverflow::Ellipsis;
  _name->SetStyle(std::move(style));
}

void ExchangeItem::SetItem(const ExchangeScrollData& data) {
  if (const MasterItem* item =
          MasterDataManager::Current().Item->GetRecord(data.MasterData->ItemId))
    _itemFace->Show(*item);
  _name->SetText(data.ItemName);
  if (_stock) ShowStock(data);
  if (_possessNum) {
    _possessNum->SetText(Texts::ItemCountText() + std::to_string(data.UserPossession));
    _itemFace->Owner()->GetOrAdd<CanvasGroup>()->Alpha = data.Sufficient ? 1 : *_insufficientAlpha;
  }
  ShowCloseDate(*data.MasterData);
  ShowLimit(data);
}

void ExchangeItem::ShowStock(const ExchangeScrollData& data) {
  _stock->SetActive(data.MasterData->Stocks > 0);
  _stockNum->SetText(data.RestStock >= ManyStocks ? Texts::StockMaxText({Texts::TenThousandText()})
                                                  : Texts::StockText({data.RestStock}));
}

void ExchangeItem::ShowCloseDate(const MasterExchangeLineup& lineup) {
  _closeDate->SetActive(lineup.CloseAt.has_value());
  if (lineup.CloseAt) {
    _closeDate->SetText(
        DateTimeExtensions::GetLocalizedRemainingText(*lineup.CloseAt, ServerDateTime::Now()));
  }
}

void ExchangeItem::ShowLimit(const ExchangeScrollData& data) {
  // A limit of 0 in the table means none, so the text is hidden whatever it says.
  _exchangeLimit->SetActive(data.MasterData->UserLimit > 0);
  _exchangeLimit->SetText(data.RestUserLimit == 0 ? Texts::ExchangedOverLimitText()
                          : data.RestUserLimit > LargestLimit
                              ? Texts::ShopUserOverLimitText({LargestLimit})
                              : Texts::ShopUserBelowLimitText({data.RestUserLimit}));
}

}  // namespace Zorvan
