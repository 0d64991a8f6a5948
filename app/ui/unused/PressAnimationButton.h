#pragma once

#include "engine/ui/Button.h"

namespace Zorvan {

// A button that clicks only after its bounce, if it still may by then.
class PressAnimationButton : public Button {
 public:
  void OnPointerClick(PointerEvent& event) override { ClickAfterBounceAsync().Forget(); }

 private:
  Task<> ClickAfterBounceAsync();
};

}  // namespace Zorvan
