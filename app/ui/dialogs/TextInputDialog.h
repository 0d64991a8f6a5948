#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class InputFieldEmojiCountExt;

// Asks for one line of text and counts what is entered. The back key presses Cancel.
class TextInputDialog : public BaseDialog<TextInputDialog> {
 public:
  enum EDialogType { OK, OK_Cancel };
  enum class OkButtonBgColor { Default, Red };

  struct Argument {
    EDialogType DialogType = OK_Cancel;
    std::string Title;
    std::string Message;
    std::string DefaultText;
    std::string OKButtonText;
    std::string CancelButtonText;
    // In text elements, so that an emoji counts once; none below 1.
    int MaxLength = 10;
    OkButtonBgColor OKButtonBgType = OkButtonBgColor::Default;
    std::string OKButtonSe;
    std::string CancelButtonSe;
    bool OkButtonInteractable = true;
  };
  struct Result {
    // Empty unless the user chose OK.
    std::string text;
    bool selectOK = false;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  void UpdateTextLength();

  Ref<InputFieldEmojiCountExt> _limit;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(InputField, _inputField);
  ELEMENT(Text, _lengthText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
