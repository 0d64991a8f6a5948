#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Lies behind a panel and reports the taps beside it.
class BackPanel : public Graphic, public IPointerClickHandler {
 public:
  UiEvent<> OnBackDetected;

  void OnPointerClick(PointerEvent& event) override { OnBackDetected.Invoke(); }
};

}  // namespace Zorvan
