/*
 * Fills one row with a cleaner's picture, name and count, and connects its buttons: one hands the
 * item to the given callback, the thumbnail opens its details.
 */
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectDialogItem.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void Halloween2023EventMoveItemSelectDialogItem::SetData(const ItemDetails& copy, int count,
                                                         Choice onSelect) {
  const MasterDataManager& master = MasterDataManager::Current();
  const auto* cleaner = master.Halloween2023GameStartItem->TryGetRecordByItemId(copy.MasterItemId);
  // Set before the early return below, because the dialog sorts all its rows by it, even one
  // without an item.
  _startItemMasterId = cleaner ? cleaner->Id : 0;
  PictureSlot::Clear(_thumbnailImage);
  const MasterItem* item = master.Item->GetRecord(copy.MasterItemId);
  // An unknown item leaves the row without a picture, and its buttons get no action.
  if (!item) return;

  PictureSlot::Show(_thumbnailImage,
                    PictureSource::Asset(MasterItemExtensions::LocalizedAddressS(*item)));
  _itemNameText->SetText(MasterItemExtensions::LocalizedName(*item));
  _itemCountText->SetText("× " + std::to_string(count));
  _selectButton->SetLabel(Texts::SelectText());
  // Copies the details and the callback, but holds the item by pointer, so its record has to stay
  // loaded while the row can be tapped.
  _selectButton->AddClickWithAnimation([=] { onSelect(copy, *item); }, Se::Ok);
  _thumbnailIconButton->AddClickWithAnimation(
      [copy] { SharedScreen<ItemDetailParam>::Open({copy}); });
}

}  // namespace Zorvan
