#pragma once

#include "app/api/ops/npc/NpcRecords.h"
#include "app/economy/rewards/RandomLotteryGetInfoItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// Asks whether to draw a fortune slip, over the list of those that there are.
//   const auto answer = co_await RandomLotteryGetInfoDialog::OpenAsync({.Items = items}, token);
//   if (answer.IsSelect) …
class RandomLotteryGetInfoDialog : public BaseDialog<RandomLotteryGetInfoDialog> {
 public:
  struct Argument {
    List<NpcOmikujiGetInfoResponseItems> Items;
  };
  struct Result {
    bool IsSelect = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _title);
  ELEMENT(LoopList<RandomLotteryGetInfoItem>, _itemList);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
