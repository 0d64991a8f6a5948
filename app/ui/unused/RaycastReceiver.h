#pragma once

#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// Invisible, it catches the taps on its rectangle, or hands them to its parent.
class RaycastReceiver : public Graphic, public IPointerClickHandler {
 public:
  bool PassRayCast = false;

  void OnPointerClick(PointerEvent& event) override {
    if (!PassRayCast) return;
    EventSystem::Send(Owner()->Parent(), &IPointerClickHandler::OnPointerClick, event);
  }
};

}  // namespace Zorvan
