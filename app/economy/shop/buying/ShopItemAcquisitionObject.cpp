/*
 * Writes what is known of one item and its package into the text and icon elements. SetData is the
 * entry: it looks up the master record, fills the item's part, then adds remaining stock, sales
 * period and expiry. Lines with nothing to say are hidden, not left blank.
 */
#include "app/economy/shop/buying/ShopItemAcquisitionObject.h"

#include "app/core/Constants.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/tables/GiftTables.h"
#include "app/text/DateTimeExtensions.h"
#include "app/ui/icons/IconUtilities.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

namespace {

// Gives date, weekday and time to the minute. The brackets bring the spacing: the English ones
// have a space on either side, the Japanese ones none.
std::string ToMinute(DateTime time) {
  using namespace DateTimeExtensions;
  const std::string day =
      Localized("（" + GetWeekTextJa(time) + "）", " (" + GetWeekTextEn(time) + ") ");
  return ToLocalizedDateOnly(time) + day + time.Format("HH:mm");
}

}  // namespace

void ShopItemAcquisitionObject::SetData(std::int32_t itemId, const ShopPackage& package) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(itemId);
  // Everything below dereferences the record, so an unknown id ends here with an exception and
  // none of the elements changed.
  if (!item) throw std::runtime_error("the shop sells an unknown item " + std::to_string(itemId));
  PictureSlot::Show(_itemIcon, PictureSource::Item(itemId));
  IconUtilities::SetEmoteIcon(*item, *_emoteIcon, *_groupEmoteIcon);
  _bgmIcon->SetActive(MasterItemExtensions::HasOpeningSound(*item));
  _nftImage->SetActive(ShopExtensions::IsNft(itemId));
  _itemNameText->SetText(MasterItemExtensions::LocalizedName(*item));
  const std::string explanation = MasterItemExtensions::LocalizedExplanation(*item);
  _descriptionText->SetActive(!explanation.empty());
  _descriptionText->SetText(explanation);

  // A UserLimit of 0 means there is no limit, and RestUserLimit is then ignored. With a limit of 5
  // and 2 left the text gets 2; with none left it is hidden, as it is without a limit.
  const std::int32_t rest = package.UserLimit != 0 ? package.RestUserLimit : 0;
  _stockText->SetActive(rest > 0);
  _stockText->SetText(Texts::ShopUserBelowLimitText({rest}));
  ShowPeriod(package);
  SetExpirationSpanText(ExpirationSpanOf(*item));
}

void ShopItemAcquisitionObject::ShowPeriod(const ShopPackage& package) {
  _periodText->SetActive(package.HasCloseDate);
  if (!package.HasCloseDate) return;
  _periodText->SetText(
      Texts::ShopSalesPeriodText({ToMinute(package.OpenDate), ToMinute(package.CloseDate)}));
}

// The first match decides: tickets share one span from the basic master data, then a liver gift's
// own span counts, then that of an ordinary gift. An item that is none of these, or a gift without
// a span, gives 0, which hides the expiry line.
std::int32_t ShopItemAcquisitionObject::ExpirationSpanOf(const MasterItem& item) {
  const auto type = static_cast<Constants::ItemType>(item.ItemType);
  if (type == Constants::ItemType::Ticket)
    return MasterDataManager::Current().Basic->KaraokeVoteItemExpirationSpan();
  if (const MasterLiverGift* gift = MasterItemExtensions::GetLiverGift(item)) {
    return gift->ExpirationSpan.value_or(0);
  }
  const MasterGift* gift =
      type == Constants::ItemType::Gift ? MasterItemExtensions::GetGift(item) : nullptr;
  return gift ? gift->ExpirationSpan.value_or(0) : 0;
}

void ShopItemAcquisitionObject::SetExpirationSpanText(std::int32_t expirationSpan) {
  _expiryDateText->SetActive(expirationSpan != 0);
  _expiryDateText->SetText(Texts::PurchaseExpirationDateText({expirationSpan}));
}

}  // namespace Zorvan
