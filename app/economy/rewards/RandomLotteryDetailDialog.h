/*
 * Declares a small dialog that displays two finished texts and returns no answer.
 */
#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// What a fortune slip says.
//   RandomLotteryDetailDialog::OpenAsync({.Title = name, .Detail = description}).Forget();
class RandomLotteryDetailDialog : public BaseDialog<RandomLotteryDetailDialog> {
 public:
  // The texts are owned copies and already in the user's language, since the dialog does no lookup
  // of its own.
  struct Argument {
    std::string Title;
    std::string Detail;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _title);
  ELEMENT(Text, _detail);
  ELEMENT(Button, _buttonClose);
};

}  // namespace Zorvan
