#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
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

  // The height of the lines that show at once.
  float GetBodyTextMaxHeight();

 protected:
  void Initialize(const Argument& argument);

 private:
  static constexpr int BODY_LINE_COUNT_LIMIT = 6;

  void FitBody();

  ELEMENT(Text, _title);
  ELEMENT(ScrollView, _bodyScroll);
  ELEMENT(Text, _body);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
