#pragma once

#include "engine/core/Component.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// Beside a button: clicks it again and again while it is held, whatever the game's time does.
class RepeatButtonTapper : public Component,
                           public IPointerDownHandler,
                           public IPointerUpHandler,
                           public IPointerCancelHandler {
 public:
  double RepeatInterval = 0.2;
  double LongPressDuration = 1;

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override { _isPressed = false; }
  void OnPointerCanceled(PointerEvent& event) override { _isPressed = false; }

 protected:
  void OnEachFrame() override;

 private:
  bool _isPressed = false;
  double _pressedAt = 0;
  double _fireAt = 0;
};

}  // namespace Zorvan
