#pragma once

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/widgets/DisplayScrollItem.h"

namespace Zorvan {

// What the display of an event room can show. A row that is tapped tells its own callback.
class DisplayListDialog : public BaseDialog<DisplayListDialog> {
 public:
  struct Argument {
    std::vector<EventDisplayScrollData> Data;
  };
  struct Result {
    bool IsReset = false;
  };

  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(LoopList<DisplayScrollItem>, _scroll);
  ELEMENT(Button, _resetButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
