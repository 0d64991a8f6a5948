#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Says what the upload is, and asks whether to go on.
class ClusterUiControlDialogStart : public BaseDialog<ClusterUiControlDialogStart> {
 public:
  struct Result {
    bool GoesOn = false;
  };

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _aboutButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _proceedButton);
};

// Asks for the access token of the outside service, which is not shown and not kept.
class ClusterUiControlDialogAccessToken : public BaseDialog<ClusterUiControlDialogAccessToken> {
 public:
  struct Result {
    // Empty when the user gives up.
    std::string AccessToken;
  };

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(InputField, _accessTokenField);
  ELEMENT(Button, _aboutButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _sendButton);
};

}  // namespace Zorvan
