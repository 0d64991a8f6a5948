/*
 * Declares the list entry that shows one reward; it holds no state besides its elements, so each
 * update draws it from the row alone.
 */
#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/economy/rewards/StampCardRewardItemController.h"

namespace Zorvan {

// A thing that a campaign gives.
class LotteryPresentRewardItem : public ScrollItemBase<RewardItemRow> {
 protected:
  void OnUpdateItemData(const RewardItemRow& row) override;

 private:
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _typeName);
  ELEMENT(SceneObject, _countFrame);
  ELEMENT(Text, _countText);
};

}  // namespace Zorvan
