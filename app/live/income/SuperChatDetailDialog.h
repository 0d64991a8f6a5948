/*
 * Declares the dialog that IncomeHistorySuperChat opens for a tapped row. Its argument copies the
 * row's fields except the callback, so it does not depend on the list staying as it is.
 */
#pragma once

#include <string>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A message that came with a gift.
class SuperChatDetailDialog : public BaseDialog<SuperChatDetailDialog> {
 public:
  struct Argument {
    std::string UserName;
    std::string IconPath;
    // Qualified, as the member takes the name of its type.
    Zorvan::DateTime DateTime;
    std::uint32_t Value = 0;
    std::string Message;
  };

  static DialogOptions DefaultOptions() {
    return {.DialogType = EDialogType::Leave, .Template = "SuperChatDetail"};
  }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Image, _userIcon);
  ELEMENT(Text, _userName);
  ELEMENT(Text, _date);
  ELEMENT(Text, _incomeValue);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
