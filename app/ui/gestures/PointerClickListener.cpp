#include "app/ui/gestures/PointerClickListener.h"

#include "engine/core/App.h"

namespace Zorvan {

namespace {

// A finger shows one change a frame, so the quickest taps are so far apart. On a slow machine that
// alone takes longer than a double click may.
constexpr int FramesOfSecondTap = 2;

}  // namespace

void PointerClickListener::OnPointerDown(PointerEvent& event) {
  _pressTime = App::Current().Time().UnscaledTime();
}

void PointerClickListener::OnPointerUp(PointerEvent& event) {
  if (_pressTime < 0 || event.IsDragging) return;
  const Clock& time = App::Current().Time();
  const double now = time.UnscaledTime();
  // The finger left at some moment of this frame: a slow one makes no long press of a tap.
  const double held = now - time.UnscaledDelta() - _pressTime;
  const float moved = event.Delta.X * event.Delta.X + event.Delta.Y * event.Delta.Y;
  if (moved > MaxPressDeltaSqr || held > ClickDeltaTime) return;
  const bool isDouble =
      _lastClickTime >= 0 && (now - _lastClickTime < DoubleClickDeltaTime ||
                              time.FrameNumber() - _lastClickFrame <= FramesOfSecondTap);
  _lastClickTime = now;
  _lastClickFrame = time.FrameNumber();
  _clicked.Publish(event);
  if (isDouble) _doubleClicked.Publish(event);
}

void PointerClickListener::OnDestroyed() {
  _clicked.Complete();
  _doubleClicked.Complete();
}

}  // namespace Zorvan
