#pragma once

#include "engine/core/Component.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// A finger on the picture turns what it shows, the faster the further it is from where it came down.
class PreviewSwipe : public Component, public IDragHandler {
 public:
  // How far to the right, in pixels, as it moves.
  UiEvent<float> OnSwipe;

  void OnDrag(PointerEvent& event) override {
    OnSwipe.Invoke(event.Position.X - event.PressPosition.X);
  }
};

}  // namespace Zorvan
