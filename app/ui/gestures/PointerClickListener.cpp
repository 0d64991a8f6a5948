#include "app/ui/gestures/PointerClickListener.h"

#include "engine/core/App.h"

namespace Zorvan {

void PointerClickListener::OnPointerDown(PointerEvent& event) {
  _pressTime = App::Current().Time().UnscaledTime();
}

void PointerClickListener::OnPointerUp(PointerEvent& event) {
  if (_pressTime < 0) return;
  const double now = App::Current().Time().UnscaledTime();
  const float moved = event.Delta.X * event.Delta.X + event.Delta.Y * event.Delta.Y;
  if (moved > MaxPressDeltaSqr || now - _pressTime > ClickDeltaTime) return;
  const bool isDouble = _lastClickTime >= 0 && now - _lastClickTime < DoubleClickDeltaTime;
  _lastClickTime = now;
  _clicked.Publish(event);
  if (isDouble) _doubleClicked.Publish(event);
}

void PointerClickListener::OnDestroyed() {
  _clicked.Complete();
  _doubleClicked.Complete();
}

}  // namespace Zorvan
