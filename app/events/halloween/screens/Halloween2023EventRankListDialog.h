/*
 * Declares the dialog with the event's titles. Initialize sets the texts and starts LoadAsync,
 * which fetches the player's points and hands them to UpdateRankListScroll to build the rows.
 */
#pragma once

#include "app/events/halloween/screens/Halloween2023EventRankListScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// All titles with the points that they take; the player's own is marked.
class Halloween2023EventRankListDialog : public BaseDialog<Halloween2023EventRankListDialog> {
 public:
  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void Initialize();
  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<> LoadAsync();
  // The points decide which title is held, so this has to wait for the server's answer.
  void UpdateRankListScroll(std::int32_t eventPoint);

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _eventPointLabel);
  ELEMENT(Text, _eventPointText);
  ELEMENT(LoopList<Halloween2023EventRankListScrollItem>, _rankList);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
