/*
 * Declares a yes-or-no dialog whose answer is false unless the yes button was pressed.
 */
#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Asks before the downloaded assets are thrown away.
class ClearCacheDialog : public BaseDialog<ClearCacheDialog> {
 public:
  struct Result {
    bool SelectOK = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  // Must not be private: BaseDialog calls it through a class derived from this one.
  void Initialize();
  bool CanCloseByBackKey() const override { return true; }

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _bodyText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
