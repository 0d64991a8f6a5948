#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A title and a text that may be as long as the screen, such as the licences.
class SimpleTextDialog : public BaseDialog<SimpleTextDialog> {
 public:
  struct Argument {
    std::string title;
    std::string body;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }
  using BaseDialog::Open;
  // Ends when the dialog is closed.
  static Task<> Open(std::string title, std::string body,
                     std::function<void()> closeCallback = nullptr);

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _title);
  ELEMENT(Text, _body);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
