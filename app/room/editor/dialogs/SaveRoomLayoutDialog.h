/*
 * Takes the present title as its argument and returns the edited one with the user's decision.
 */
#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks for the title of a layout.
class SaveRoomLayoutDialog : public BaseDialog<SaveRoomLayoutDialog> {
 public:
  struct Argument {
    std::string LayoutName;
  };
  struct Result {
    // Has to be checked before the title is used, because cancelling also returns what was typed.
    bool IsDecide = false;
    std::string LayoutName;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  void ShowLength();

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(InputField, _inputFieldFileName);
  ELEMENT(Text, _charCountText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan
