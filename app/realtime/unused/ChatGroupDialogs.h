/*
 * Declares the dialogs for creating a group, for its settings and for confirming the exit. Each
 * holds its elements privately and fills them in Initialize; only the confirmation has a result to
 * hand back.
 */
#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The screens of chat groups. The service has no groups, so creating and inviting have no effect.

class ChatGroupCreateDialog : public BaseDialog<ChatGroupCreateDialog> {
 protected:
  void Initialize();

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(InputField, _groupNameInput);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _createButton);
};

class ChatGroupSettingDialog : public BaseDialog<ChatGroupSettingDialog> {
 protected:
  void Initialize();

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Button, _inviteButton);
  ELEMENT(Button, _exitButton);
  ELEMENT(Button, _closeButton);
};

class ChatGroupExitConfirmDialog : public BaseDialog<ChatGroupExitConfirmDialog> {
 public:
  // False by default, so a Result that nobody filled in means staying.
  struct Result {
    bool IsExit = false;
  };

  // Of the three dialogs only this one names default options.
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _exitButton);
};

}  // namespace Zorvan
