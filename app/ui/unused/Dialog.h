#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The simplest dialog: a text and a button that closes it.
class Dialog : public BaseDialog<Dialog> {
 public:
  static DialogOptions DefaultOptions() { return {.HasPopUpAnimation = false}; }

 protected:
  void Initialize();

 private:
  ELEMENT(Text, _dialogText);
  ELEMENT(Button, _dialogButton);
};

}  // namespace Zorvan
