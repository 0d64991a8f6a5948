/*
 * Counts a plain list of item ids into rows and draws each row with picture, name, badges, amount
 * and detail button. RowsOf makes the data, and OnUpdateItemData fills the elements from whatever
 * row is given. The click handler is added once in OnCreate and reads Row() at the moment of the
 * click, so it follows the row's data instead of the item it started with.
 */
#include "app/economy/shop/buying/ShopDetailsObject.h"

#include <algorithm>

#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/icons/IconUtilities.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

std::vector<ShopDetailsData> ShopDetailsData::RowsOf(const std::vector<std::int32_t>& itemIds,
                                                     Callback<void(std::int32_t)> onDetail) {
  std::vector<ShopDetailsData> rows;
  for (const std::int32_t itemId : itemIds) {
    // Ids 7, 9, 7 give two rows: 7 with Count 2, then 9 with Count 1.
    const auto known = std::ranges::find(rows, itemId, &ShopDetailsData::ItemId);
    known == rows.end() ? rows.push_back({.ItemId = itemId, .OnDetail = onDetail})
                        : void(++known->Count);
  }
  return rows;
}

void ShopDetailsObject::OnCreate() {
  _detailButton->AddClickWithAnimation([this] { Row()->OnDetail(Row()->ItemId); }, Se::Ok);
}

void ShopDetailsObject::OnUpdateItemData(const ShopDetailsData& data) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(data.ItemId);
  PictureSlot::Show(_detailIconImage, PictureSource::Item(data.ItemId));
  _descriptionText->SetText(item ? MasterItemExtensions::LocalizedName(*item) : "");
  _nftIconImage->SetActive(ShopExtensions::IsNft(data.ItemId));
  // Both start hidden, because an id without a master record skips SetEmoteIcon and would keep the
  // icons of earlier data.
  _emoteIcon->SetActive(false);
  _groupEmoteIcon->SetActive(false);
  if (item) IconUtilities::SetEmoteIcon(*item, *_emoteIcon, *_groupEmoteIcon);
  _bgmIcon->SetActive(item && MasterItemExtensions::HasOpeningSound(*item));
  // One piece shows no amount and three show "x 3"; an owned item shows the owned text whatever
  // its count.
  _amountText->SetActive(data.Count > 1 || data.IsOwned);
  _amountText->SetText(data.IsOwned ? Texts::ShopOwnedText() : "x " + std::to_string(data.Count));
  _detailButton->SetActive(static_cast<bool>(data.OnDetail));
}

}  // namespace Zorvan
