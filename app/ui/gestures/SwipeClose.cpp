/*
 * Follows a drag along x in the component's own units and reports it through events. _beginSwipe
 * marks a running swipe, which finishes by closing, breaking off or ending; what is left of the
 * drag is then ignored.
 */
#include "app/ui/gestures/SwipeClose.h"

#include <algorithm>
#include <cmath>

#include "app/ui/gestures/LocalPoint.h"

namespace Zorvan {

namespace {

constexpr float ClosingWay = 100;
constexpr float Jerk = 20;

}  // namespace

void SwipeClose::OnBeginDrag(PointerEvent& event) {
  const std::optional<Vector2> point = LocalPoint(*this, event);
  if (_beginSwipe || !point) return;
  _beginSwipe = true;
  _total = 0;
  _lastX = point->X;
  OnBeginSwipe.Invoke();
}

void SwipeClose::OnDrag(PointerEvent& event) {
  const std::optional<Vector2> point = LocalPoint(*this, event);
  if (!_beginSwipe || !point) return;
  const float step = point->X - std::exchange(_lastX, point->X);
  // Positive towards the closing side: with Left, a step of -8 gives 8, and one of 25 gives -25,
  // which breaks off.
  const float closing = Direction == CloseDirection::Left ? -step : step;
  if (closing < -Jerk) {
    _beginSwipe = false;
    OnSwipeBreakoff.Invoke();
    return;
  }
  const float counted = closing > 0 ? step : 0;
  _total += counted;
  OnSwipe.Invoke(counted);
  if (std::abs(_total) < ClosingWay) return;
  _beginSwipe = false;
  OnSwipeClosing.Invoke();
}

void SwipeClose::End() {
  if (std::exchange(_beginSwipe, false)) OnEndSwipe.Invoke();
}

}  // namespace Zorvan
