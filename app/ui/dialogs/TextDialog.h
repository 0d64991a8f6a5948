#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/ScrollableTextController.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A long text to read. It scrolls when it has more than six lines.
class TextDialog : public BaseDialog<TextDialog> {
 public:
  struct Argument {
    std::string title;
    std::string body;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  // Of the lines that show at once.
  float GetBodyTextMaxHeight() const;

  ELEMENT(Text, _title);
  ELEMENT(ScrollableTextController, _body);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
