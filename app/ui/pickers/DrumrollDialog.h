#pragma once

#include <string>
#include <vector>

#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/pickers/ScrollSnap.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Offers texts on a wheel at the bottom of the screen. A tap beside it leaves everything as it was.
class DrumrollDialog : public BaseDialog<DrumrollDialog> {
 public:
  struct Argument {
    std::vector<std::string> DataStrings;
    int SelectedIndex = 0;
    // Buttons that let the wheel down and up again.
    bool ShowOpenCloseButton = false;
  };
  struct Result {
    int SelectedIndex = 0;
    bool HasChanged = false;
  };

  static DialogOptions DefaultOptions() { return {.HasPopUpAnimation = false}; }

 protected:
  void Initialize(const Argument& argument);
  bool CanCloseByBackKey() const override { return true; }

 private:
  Task<> RaiseWheelAsync();
  void ShowWheel(bool isShown);
  void Finish(int index);

  int _initialIndex = 0;

  ELEMENT(Button, _backgroundButton);
  ELEMENT(RectTransform, _inputPanel);
  ELEMENT(RectTransform, _operatePanel);
  ELEMENT(Button, _openButton);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _finishButton);
  ELEMENT(ScrollSnap, _scrollSnap);
};

}  // namespace Zorvan
