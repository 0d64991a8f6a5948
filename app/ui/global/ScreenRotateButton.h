#pragma once

#include "app/ui/global/RoundControl.h"

namespace Zorvan {

// Turns the screen.
class ScreenRotateButton : public RoundControl {
 public:
  // After each turn that this button has started.
  UiEvent<> OnClicked;

  Task<> OnClickInternal() override;
  void UpdateIcon();

 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
