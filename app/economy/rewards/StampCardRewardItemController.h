#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct RewardItemRow {
  std::int32_t MasterItemId = 0;
  std::int32_t ItemAmount = 1;
  bool operator==(const RewardItemRow&) const = default;
};

// A thing that a stamp card gives, and how many of it. One that is no longer known stays blank.
class StampCardRewardItemController : public ScrollItemBase<RewardItemRow> {
 protected:
  void OnUpdateItemData(const RewardItemRow& row) override;

 private:
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _countText);
};

}  // namespace Zorvan
