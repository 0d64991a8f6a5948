#pragma once

#include "app/economy/rewards/LotteryPresentRewardItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

struct MasterApplyCampaign;

// Thanks for taking part in a campaign, and lists what it gives.
//   co_await LotteryPresentRewardDialog::OpenAsync({.Data = campaign}, LifeToken());
class LotteryPresentRewardDialog : public BaseDialog<LotteryPresentRewardDialog> {
 public:
  struct Argument {
    const MasterApplyCampaign* Data = nullptr;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _rewardText);
  ELEMENT(PlainList<LotteryPresentRewardItem>, _content);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
