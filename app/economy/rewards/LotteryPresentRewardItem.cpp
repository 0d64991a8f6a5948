/*
 * Draws one reward row by looking up its item id in the master data and showing the face, name,
 * type and count.
 */
#include "app/economy/rewards/LotteryPresentRewardItem.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

void LotteryPresentRewardItem::OnUpdateItemData(const RewardItemRow& row) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(row.MasterItemId);
  // Set for both outcomes, so an entry hidden for an unknown item comes back when it is given a
  // known one.
  SetActive(item != nullptr);
  if (!item) return;
  _itemFace->Show(*item);
  _itemName->SetText(MasterItemExtensions::LocalizedName(*item));
  _typeName->SetText(MasterItemExtensions::ItemTypeName(*item));
  _countFrame->SetActive(row.ItemAmount > 1);
  _countText->SetText("× " + std::to_string(row.ItemAmount));
}

}  // namespace Zorvan
