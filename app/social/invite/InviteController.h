#pragma once

#include "app/ui/widgets/CopiedMessage.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Hands out the user's invitation link: to the messaging app, or on the clipboard.
class InviteController : public Component {
 public:
  Task<> OnClickLineInviteButton();
  Task<> OnClickLinkCopyButton();

 protected:
  void OnCreate() override;

 private:
  void ShowCopied();

  TUNED(bool, _isNewFriendDialog, false);
  ELEMENT(Text, _friendInvitationText);
  OPTIONAL_ELEMENT(Text, _explanationText);
  ELEMENT(Button, _lineInviteButton);
  ELEMENT(Button, _linkCopyButton);
  ELEMENT(CopiedMessage, _copiedMessage);
};

}  // namespace Zorvan
