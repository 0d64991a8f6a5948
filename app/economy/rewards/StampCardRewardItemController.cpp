/*
 * Fills one reward row from the item's master record. When the id has no record, the face is
 * switched off and both texts are emptied, so nothing of a row shown before remains.
 */
#include "app/economy/rewards/StampCardRewardItemController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

void StampCardRewardItemController::OnUpdateItemData(const RewardItemRow& row) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(row.MasterItemId);
  _itemFace->SetActive(item != nullptr);
  if (item) _itemFace->Show(*item);
  _nameText->SetText(item ? MasterItemExtensions::LocalizedName(*item) : "");
  _countText->SetText(item ? "× " + std::to_string(row.ItemAmount) : "");
}

}  // namespace Zorvan
