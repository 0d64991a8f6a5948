#include "app/avatar/editor/menus/AvatarGiftSelectScrollItem.h"

#include "app/assets/textures/TextureProcessingManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/DateTimeExtensions.h"

namespace Zorvan {

void AvatarGiftSelectScrollItem::Intialize(const Box<ItemDetails>& copy) {
  _giftToggle->FindLook();
  if (const MasterItem* item = MasterDataManager::Current().Item->GetRecord(copy->MasterItemId)) {
    _itemName->SetPlainText(
        MasterItemExtensions::GetItemNameWithSubstitutedUsernames(*item, copy->GiftedItemInfo));
  }
  _date->SetText(DateTimeExtensions::ToLocalizedDateOnly(copy->CreatedAt));
  _thumbnailImage->ShowIfAny(nullptr);
  LoadPhotoAsync(copy->GiftedItemInfo->PhotoUrl).Forget();
}

Task<> AvatarGiftSelectScrollItem::LoadPhotoAsync(std::string url) {
  const auto photo =
      co_await MainSystem::Instance()->TextureProcessingManager->DownloadOrLoadTextureAsync(url);
  if (_thumbnailImage) _thumbnailImage->ShowIfAny(photo);
}

}  // namespace Zorvan
