/*
 * Fills the card of one shop package from its data: picture, price, discount, remaining time,
 * stock, user limit and marks. OnUpdateItemData is the entry point and sets each part anew,
 * because a card may have shown another package before. Remaining time is the one part that goes
 * on changing afterwards, in a loop bound to the row's token. The stock and limit texts give way
 * to the sold-out image once nothing is left to buy.
 */
#include "app/economy/shop/packages/ShopScrollItemObject.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/DateTimeExtensions.h"
#include "app/ui/icons/IconUtilities.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Wait.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// From these on a card only says "or more".
constexpr std::int32_t StockMax = 10'000;
// The text for more than this shows UserLimitMax - 1: 999 left reads as the plain number 999, and
// 1,000 left as over 999.
constexpr std::int32_t UserLimitMax = 1'000;

}  // namespace

void ShopScrollItemObject::OnUpdateItemData(const ShopScrollItemDataBase& data) {
  const ShopPackage& package = data.Package;
  Owner()->SetName("package" + std::to_string(package.MasterShopPackageId));
  PictureSlot::Show(_thumbnail, PictureSource::Asset(package.ResourceId.Str()));
  _nameText->SetText(package.Name.Str());

  const bool isDiscounted = package.DiscountPercent > 0;
  // PriceEl is shown as it comes. The discount only changes the colour and the badge; nothing is
  // subtracted here.
  _priceText->SetText(std::to_string(package.PriceEl));
  _priceText->SetColor(isDiscounted ? Theme::Current().Danger : Theme::Current().Ink);
  _discountBadge->SetActive(isDiscounted);
  _discountText->SetText(std::to_string(package.DiscountPercent) + "％");

  // Hidden first, so that a package without a close date doesn't keep the period of the one shown
  // before. CountDownAsync shows it again.
  _periodObject->SetActive(false);
  if (package.HasCloseDate) CountDownAsync(package.CloseDate, RowToken()).Forget();
  ShowStock(package);
  ShowUserLimit(package);
  // Either reason is enough: the shop has none left, or this user may not buy another.
  _soldOutImage->SetActive(ShopExtensions::IsSoldOut(package) ||
                           ShopExtensions::IsLimitReached(package));
  _nftImage->SetActive(data.IsNft);
  ShowMarks(package);
}

// The shop may stay open for hours.
Task<> ShopScrollItemObject::CountDownAsync(DateTime closeDate, CancelToken token) {
  // The loop has no exit of its own and relies on the token given to Delay to end it.
  while (true) {
    const std::string rest =
        DateTimeExtensions::GetLocalizedRemainingText(closeDate, ServerDateTime::Now());
    // An empty text means there is nothing to show, and the whole period element goes with it.
    _periodObject->SetActive(!rest.empty());
    _periodText->SetText(rest);
    co_await Delay(60, token);
  }
}

// Of a set, the last item decides.
void ShopScrollItemObject::ShowMarks(const ShopPackage& package) {
  // Cleared before the loop, as a package whose items have no master record would otherwise keep
  // the old marks.
  for (SceneObject* mark : {_emoteIcon.Get(), _groupEmoteIcon.Get(), _bgmIcon.Get()})
    mark->SetActive(false);
  for (const ShopItem& each : package.ShopItems) {
    const auto* item = MasterDataManager::Current().Item->GetRecord(each.MasterItemId);
    // Items without a record are skipped, so it is the last one with a record that decides.
    if (!item) continue;
    IconUtilities::SetEmoteIcon(*item, *_emoteIcon, *_groupEmoteIcon);
    _bgmIcon->SetActive(MasterItemExtensions::HasOpeningSound(*item));
  }
}

void ShopScrollItemObject::ShowStock(const ShopPackage& package) {
  // Hidden without a stock limit and also at 0 left, where the sold-out image speaks instead.
  // 9,999 left is shown as a number, 10,000 as the text for many.
  _stockObject->SetActive(package.Stocks != 0 && package.RestStocks > 0);
  _stockText->SetText(package.RestStocks < StockMax
                          ? Texts::StockText({package.RestStocks})
                          : Texts::StockMaxText({Texts::TenThousandText()}));
}

void ShopScrollItemObject::ShowUserLimit(const ShopPackage& package) {
  // Where there can only be one, that goes without saying.
  _userLimitText->SetActive(package.UserLimit > 1 && package.RestUserLimit > 0);
  _userLimitText->SetText(package.RestUserLimit < UserLimitMax
                              ? Texts::ShopUserBelowLimitText({package.RestUserLimit})
                              : Texts::ShopUserOverLimitText({UserLimitMax - 1}));
}

}  // namespace Zorvan
