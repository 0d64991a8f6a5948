/*
 * Asks for a message of limited length, starting from a default text, and answers with the text or
 * a way back.
 */
#pragma once

#include <string>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

namespace Zorvan::UI {

// What stands on the flowers.
class FlowerStandMessageInputDialog : public BaseDialog<FlowerStandMessageInputDialog> {
 public:
  struct Argument {
    std::string defaultText;
    // In UTF-16 units; below 1 there is none.
    int maxLength = 200;
  };
  // Going back leaves the text empty, so the opener has to keep the earlier one itself.
  struct Result {
    std::string text;
    bool selectDecide = false;
    bool selectBack = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void UpdateTextLength();

  // Kept from the argument for each later count; 0 or less shows no counter.
  int _maxLength = 0;

  ELEMENT(Text, _titleText);
  ELEMENT(InputField, _inputField);
  ELEMENT(Text, _lengthText);
  ELEMENT(Button, _backButton);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan::UI
