/*
 * Declares the last question before guests are invited: the argument brings the picked friends in,
 * the result takes a yes or no out.
 */
#pragma once

#include "app/room/visit/dialogs/MyRoomPublicInviteFriendScrollItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

class MyRoomPublicInviteFriendConfirmDialog
    : public BaseDialog<MyRoomPublicInviteFriendConfirmDialog> {
 public:
  struct Argument {
    // A vector despite its name: it keeps the order of picking and does not remove duplicates by
    // itself.
    InviteFriendSet SelectInviteFriendHashSet;
  };
  struct Result {
    // Becomes true through the OK button alone; on false the selection dialog stays as it was.
    bool IsConfirmed = false;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(LoopList<MyRoomPublicInviteFriendScrollItem>, _userScroll);
  ELEMENT(Button, _backFriendSelectButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
