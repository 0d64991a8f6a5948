/*
 * Fills one row of the reward list from the master record of its item: names, emote icons, sound
 * mark and picture.
 */
#include "app/events/riddle/room/RiddleRoomRewardItem.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/icons/IconUtilities.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void RiddleRoomRewardItem::OnUpdateItemData(const RiddleRoomRewardRow& row) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecordById(row.MasterItemId);
  // Leaves before anything is set, so the row keeps its earlier content; RewardsOf already drops
  // such ids.
  if (!item) return;
  _typeName->SetText(MasterItemExtensions::ItemTypeName(*item));
  _itemName->SetText(MasterItemExtensions::LocalizedName(*item));
  IconUtilities::SetEmoteIcon(*item, *_emoteIconImage, *_groupEmoteIcon);
  _bgmIcon->SetActive(MasterItemExtensions::HasOpeningSound(*item));
  PictureSlot::Show(_icon, PictureSource::Item(item->Id));
}

}  // namespace Zorvan
