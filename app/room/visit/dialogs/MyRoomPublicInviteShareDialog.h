#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/widgets/CopiedMessage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Hands out the link to the user's open room; it stays open for more of them.
class MyRoomPublicInviteShareDialog : public BaseDialog<MyRoomPublicInviteShareDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize();

 private:
  static Task<std::string> ShortLinkAsync();
  Task<> ShareOnLineAsync();
  Task<> CopyLinkAsync();

  ELEMENT(Text, _titleText);
  ELEMENT(Button, _lineShareButton);
  ELEMENT(Button, _linkCopyButton);
  ELEMENT(Button, _closeButton);
  ELEMENT(CopiedMessage, _copiedMessage);
};

}  // namespace Zorvan
