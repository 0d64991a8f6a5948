/*
 * Declares the report form: Initialize stores whom the report is about, and the button handler
 * builds the message from that and the fields.
 */
#pragma once

#include <functional>
#include <string>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

// The form for reporting somebody to whoever runs the city.
class UserReportDialog : public BaseDialog<UserReportDialog> {
 public:
  struct Argument {
    std::string CharacterId;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

  void InitItemData();
  // Sends the form, then waits until the confirmation is answered before it closes the dialog.
  Task<> OnClickReportButton();
  // Reads the selection and the text as they are now, so it belongs right at the sending.
  std::string MakeReportMessage() const;
  // Waits for the answer and then calls action with it; an empty action is skipped. Static, so it
  // needs no dialog of this class.
  static Task<> OutputDialog(std::string message,
                             std::function<void(const OkCancelDialog::Result&)> action);

 protected:
  void OnCreate() override;
  void Initialize(const Argument& argument) { _characterId = argument.CharacterId; }

 private:
  std::string _characterId;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _reasonText);
  ELEMENT(Dropdown, _reportDropDown);
  ELEMENT(Text, _detailText);
  ELEMENT(InputField, _detailField);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _reportButton);
};

}  // namespace Zorvan
