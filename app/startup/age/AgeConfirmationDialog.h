#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class DOBInputController;

// Asks for the birth date. There is no way past it but a date.
class AgeConfirmationDialog : public BaseDialog<AgeConfirmationDialog> {
 public:
  struct Result {
    bool IsDecide = false;
    int Year = 0;
    int Month = 0;
    int Day = 0;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize();
  void OnEachFrame() override;
  // It only puts the wheels away.
  bool GoBackByKey() override;

 private:
  void OpenInput();
  void SetDateOfBirth(int year, int month, int day);
  void Register();

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _inputButton);
  ELEMENT(Text, _ageText);
  ELEMENT(Button, _termOfServiceButton);
  ELEMENT(Button, _privacyButton);
  ELEMENT(Button, _okButton);

  Result _date;
  Ref<DOBInputController> _input;
};

}  // namespace Zorvan
