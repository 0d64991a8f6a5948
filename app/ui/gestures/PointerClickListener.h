#pragma once

#include <cstdint>

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// Reports clicks and double clicks: short presses that let go while the pointer rests.
class PointerClickListener : public Component,
                             public IPointerDownHandler,
                             public IPointerUpHandler {
 public:
  double ClickDeltaTime = 0.3;
  // The square of the last movement, in screen pixels.
  float MaxPressDeltaSqr = 100;
  double DoubleClickDeltaTime = 0.25;

  Stream<PointerEvent>& OnClickedObservable() { return _clicked; }
  // Comes after the click itself.
  Stream<PointerEvent>& OnDoubleClickedObservable() { return _doubleClicked; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;

 protected:
  void OnDestroyed() override;

 private:
  Subject<PointerEvent> _clicked;
  Subject<PointerEvent> _doubleClicked;
  double _pressTime = -1;
  double _lastClickTime = -1;
  std::int64_t _lastClickFrame = 0;
};

}  // namespace Zorvan
