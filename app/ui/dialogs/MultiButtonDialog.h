#pragma once

#include <any>
#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A message over a list of buttons, each with the value that it stands for:
//   const auto answer = co_await MultiButtonDialog::OpenAsync({.ButtonParams = {{.Text = …, .Value
//   = 3}}}); if (answer.Selected.has_value()) Use(std::any_cast<int>(answer.Selected));
class MultiButtonDialog : public BaseDialog<MultiButtonDialog> {
 public:
  enum class ButtonBgColor { White, Purple, Red };
  struct ButtonParam {
    std::string Text;
    std::string Se;
    ButtonBgColor BgColor = ButtonBgColor::White;
    std::any Value;
  };

  struct Argument {
    std::string Title;
    std::string Message;
    // As many as the template has buttons for; further ones don't show.
    std::vector<ButtonParam> ButtonParams;
    bool AutoSizeMessage = false;

    // A way out and two ways on, for the caller to label.
    static Argument GetDefault();
  };
  struct Result {
    std::any Selected;
  };

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT_LIST(Button, _buttons, 5);
};

}  // namespace Zorvan
