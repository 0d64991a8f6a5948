#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"

namespace Zorvan {

// A button of several graphics that all show its state.
class MultiImageButton : public Button {
 public:
  std::vector<Ref<Graphic>> TargetGraphics;

 protected:
  void OnStateChanged(SelectionState state, bool atOnce) override {
    for (const Ref<Graphic>& graphic : TargetGraphics) {
      if (graphic) graphic->FadeTint(Colors.Of(state), atOnce ? 0 : Colors.FadeSeconds);
    }
  }
};

}  // namespace Zorvan
