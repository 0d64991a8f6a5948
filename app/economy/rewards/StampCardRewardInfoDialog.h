/*
 * A dialog with the rewards of one stamp card, built from its master record alone and not from the
 * user's progress. Initialize fills it, and later changes of the content's size lead back to
 * DisableScrollIfNeed.
 */
#pragma once

#include "app/economy/rewards/StampCardRewardGroupController.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

struct MasterStampCard;

// What a stamp card brings, in steps of its stamps.
//   co_await StampCardRewardInfoDialog::OpenAsync({.StampCard = card}, LifeToken());
class StampCardRewardInfoDialog : public BaseDialog<StampCardRewardInfoDialog> {
 public:
  struct Argument {
    // Must point to a card, as Initialize dereferences it.
    const MasterStampCard* StampCard = nullptr;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  void DisableScrollIfNeed();

  ELEMENT(Text, _titleText);
  ELEMENT(ScrollView, _scrollRect);
  ELEMENT(PlainList<StampCardRewardGroupController>, _groupContentRoot);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
