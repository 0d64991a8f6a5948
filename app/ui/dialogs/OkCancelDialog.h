#pragma once

#include <functional>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A question or a notice. Every error of the server is shown in it.
class OkCancelDialog : public BaseDialog<OkCancelDialog> {
 public:
  enum EDialogType { OK, OK_Cancel };
  enum class OkButtonBgColor { Default, Red };

  // Texts and sounds that are left empty are the usual ones.
  struct Argument {
    EDialogType DialogType = OK;
    std::string Title;
    std::string Message;
    std::string OKButtonText;
    std::string CancelButtonText;
    OkButtonBgColor OKButtonBgType = OkButtonBgColor::Default;
    std::string OKButtonSe;
    std::string CancelButtonSe;
    bool OkButtonInteractable = true;
    bool AutoSizeMessage = false;
  };
  struct Result {
    bool SelectOK = false;
  };

  // The area that the user is in has closed. The callback runs however the notice is closed.
  static void ShowAreaClosedDialog(bool isAreaForceExit,
                                   std::function<void()> closeCallback = nullptr);
  // The operator has restricted some of the user's functions.
  static void ShowMutedDialog();

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
