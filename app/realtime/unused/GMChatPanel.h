#pragma once

#include "app/ui/panels/SlidePanel.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The moderators' raw console: what is typed goes to the moderator channel as it is.
class GMChatPanel : public Component {
 public:
  void Open() { _slidePanel->Open(); }

 protected:
  void OnCreate() override;

 private:
  void Send();

  ELEMENT(SlidePanel, _slidePanel);
  ELEMENT(Text, _historyText);
  ELEMENT(InputField, _commandInput);
  ELEMENT(Button, _sendButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
