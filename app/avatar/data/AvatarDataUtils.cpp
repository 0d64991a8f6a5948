/*
 * Finds the music that a set of items brings, and tells the user when a received item has a sound.
 * The lookup turns item ids into a temporary avatar and leaves the choice to AvatarDataExtension.
 * The notice goes from a list of master ids to the first fitting item, and from there to a dialog.
 */
#include "app/avatar/data/AvatarDataUtils.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/AvatarDataExtension.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace AvatarDataUtils {

std::optional<AvatarPartBgm> TryGetValidAvatarPartBgm(
    const std::vector<std::string>& itemDetailsIds) {
  const auto& inventory = SignedIn::Character().ItemInventory;
  Avatar avatar;
  for (const std::string& id : itemDetailsIds) {
    const Box<ItemDetails> item = inventory.TryGetItemByItemId(id);
    // An id that is not in the inventory is passed over and does not spoil the others.
    if (!item) continue;
    avatar.AvatarParts.Add(
        {item->MasterItemId, AvatarPartItemDetails{.ItemId = item->ItemId,
                                                   .MasterItemId = item->MasterItemId,
                                                   .CreatedAt = item->CreatedAt}});
  }
  return AvatarDataExtension::TryGetValidAvatarPartBgm(avatar);
}

Task<> ShowGetAvatarPartWithSoundAsync(std::int32_t itemId, CancelToken token) {
  return ShowGetAvatarPartWithSoundAsync(std::vector{itemId}, token);
}

Task<> ShowGetAvatarPartWithSoundAsync(std::vector<std::int32_t> itemIds, CancelToken token) {
  for (const std::int32_t id : itemIds) {
    const MasterItem* item = MasterDataManager::Current().Item->GetRecord(id);
    if (!item || !MasterItemExtensions::HasOpeningSound(*item)) continue;
    // Returning here ends the search: of items 5, 8 and 9, where 8 and 9 have a sound, only 8
    // opens a dialog.
    co_return co_await ShowGetItemDialog(*item, token);
  }
}

Task<> ShowGetItemDialog(const MasterItem& item, CancelToken token) {
  const auto* sounds = MasterDataManager::Current().EquipSounds->GetRecordByItemId(item.Id);
  // Without a row there is no text to show, so no dialog opens.
  if (!sounds) co_return;
  co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK,
       .Message = Localized(sounds->ReceiveNoticeText, sounds->ReceiveNoticeTextEn),
       .OKButtonText = Texts::CloseText()},
      token);
}

}  // namespace AvatarDataUtils

}  // namespace Zorvan
