#pragma once

#include "app/room/visit/dialogs/MyRoomPublicInviteFriendSelectData.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks whether the room is opened to chosen friends or to all who get its link.
class MyRoomPublicInviteSelectDialog : public BaseDialog<MyRoomPublicInviteSelectDialog> {
 public:
  struct Argument {
    InviteFriendsAction OnInviteMyRoom;
    std::function<void()> OnInviteShareLinkMyRoom;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _messageText);
  ELEMENT(Text, _annotationText);
  ELEMENT(Button, _inviteFriendButton);
  ELEMENT(Button, _inviteShareButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
