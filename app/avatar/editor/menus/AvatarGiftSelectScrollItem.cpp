/*
 * Fills one row of the gift dialog from a single copy, so that copies of the same item can be told
 * apart by date and photo.
 */
#include "app/avatar/editor/menus/AvatarGiftSelectScrollItem.h"

#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/DateTimeExtensions.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void AvatarGiftSelectScrollItem::Intialize(const Box<ItemDetails>& copy) {
  _giftToggle->FindLook();
  _thumbnailImage->SetPreserveAspect(true);
  // An id that the master data lacks leaves the name untouched; the date and the photo are still
  // set.
  if (const MasterItem* item = MasterDataManager::Current().Item->GetRecord(copy->MasterItemId)) {
    _itemName->SetPlainText(
        MasterItemExtensions::GetItemNameWithSubstitutedUsernames(*item, copy->GiftedItemInfo));
  }
  _date->SetText(DateTimeExtensions::ToLocalizedDateOnly(copy->CreatedAt));
  PictureSlot::Show(_thumbnailImage, PictureSource::Url(copy->GiftedItemInfo->PhotoUrl));
}

}  // namespace Zorvan
