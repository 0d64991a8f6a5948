/*
 * One step of a reward list: a heading and the items that belong to it, handed on to a nested
 * list. Rows compare by value, items included, so two steps are equal only if their rewards match
 * in order too.
 */
#pragma once

#include "app/economy/rewards/StampCardRewardItemController.h"
#include "app/ui/lists/PlainList.h"

namespace Zorvan {

struct StampCardRewardGroupRow {
  std::string Title;
  std::vector<RewardItemRow> Rewards;
  bool operator==(const StampCardRewardGroupRow&) const = default;
};

// What so many stamps bring.
class StampCardRewardGroupController : public ScrollItemBase<StampCardRewardGroupRow> {
 protected:
  void OnUpdateItemData(const StampCardRewardGroupRow& row) override {
    _titleText->SetText(row.Title);
    _contentRoot->SetRows(row.Rewards);
  }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(PlainList<StampCardRewardItemController>, _contentRoot);
};

}  // namespace Zorvan
