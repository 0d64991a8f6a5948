/*
 * Declares the dialog that lists muted users and lifts a mute after a question.
 */
#pragma once

#include "app/social/rows/MuteUserItemController.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PagedList.h"

namespace Zorvan {

// Whom the performer has muted, with a way back.
class MuteUserListDialog : public BaseDialog<MuteUserListDialog> {
 public:
  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void Initialize();
  bool CanCloseByBackKey() const override { return true; }

 private:
  // Takes the row by value, because the list may change its own rows while the question is open.
  Task<> UnmuteProcessAsync(MuteUserItemData row);

  ELEMENT(Text, _titleText);
  ELEMENT(PagedList<MuteUserItemController>, _muteUserScrollRect);
  ELEMENT(Button, _backButton);
};

}  // namespace Zorvan
