#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A message over one or two buttons that stand below each other. The back key doesn't close it.
class VerticalButtonDialog : public BaseDialog<VerticalButtonDialog> {
 public:
  enum EDialogType { OneButton, TwoButton };
  enum class EButton { None, Button1, Button2 };

  struct Argument {
    EDialogType DialogType = TwoButton;
    std::string Title;
    std::string Message;
    std::string Button1Text;
    std::string Button2Text;
    std::string OKButtonSe;
    std::string CancelButtonSe;
  };
  struct Result {
    EButton clickedButton = EButton::None;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _button1);
  ELEMENT(Button, _button2);
};

}  // namespace Zorvan
