#pragma once

#include "app/ui/global/RoundControl.h"

namespace Zorvan {

// Turns the screen. It rests where the scene is only seen one way and would turn back at once.
class ScreenRotateButton : public RoundControl {
 public:
  // After each turn that this button has started.
  UiEvent<> OnClicked;

  Task<> OnClickInternal() override;
  void SetInteractable(bool isInteractable) override;
  void UpdateIcon();

 protected:
  void OnCreate() override;
  void OnEachFrame() override { Follow(); }

 private:
  void Follow();

  // What the others want of it.
  bool _isWanted = true;
};

}  // namespace Zorvan
