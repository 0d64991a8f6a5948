#pragma once

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// Tells drags with one finger from pinches with two; the wheel pinches too. All values are screen
// pixels.
class GestureDetector : public Component,
                        public IPointerDownHandler,
                        public IDragHandler,
                        public IScrollHandler {
 public:
  // How much further apart the two fingers are than before.
  Stream<float>& PinchObservable() { return _pinch; }
  // Between the fingers, or where the mouse was.
  Vector2 PinchCenter() const { return _pinchCenter; }
  Stream<Vector2>& DragObservable() { return _drag; }

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 private:
  Subject<float> _pinch;
  Vector2 _pinchCenter;
  Subject<Vector2> _drag;
  float _lastDistance = 0;
};

}  // namespace Zorvan
