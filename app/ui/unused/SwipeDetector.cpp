/*
 * Turns pointer events into swipe reports, measured in local points. The begin stores a start
 * point, each drag step is compared with the point before it, and the end compares the start with
 * the last point. The final direction can therefore differ from that of the latest step.
 */
#include "app/ui/unused/SwipeDetector.h"

#include <cmath>

#include "app/ui/gestures/LocalPoint.h"
#include "engine/core/App.h"

namespace Zorvan {

// Never gives None: a way of zero counts as Left for XAxisOnly and as Down otherwise.
SwipeDetector::SwipeDirection SwipeDetector::GetDirection(Vector2 start, Vector2 end) const {
  const Vector2 way = end - start;
  const SwipeDirection horizontal = way.X > 0 ? SwipeDirection::Right : SwipeDirection::Left;
  const SwipeDirection vertical = way.Y > 0 ? SwipeDirection::Up : SwipeDirection::Down;
  switch (Axis) {
    case SwipeAxis::XAxisOnly: return horizontal;
    case SwipeAxis::YAxisOnly: return vertical;
    case SwipeAxis::BothAxis: break;
  }
  // The longer axis wins, so (30, -40) is Down. Equal lengths count as vertical.
  return std::abs(way.X) > std::abs(way.Y) ? horizontal : vertical;
}

void SwipeDetector::OnPointerUp(PointerEvent& event) {
  constexpr double shortTap = 0.2;
  if (App::Current().Time().UnscaledTime() - event.PressTime < shortTap) OnClick.Invoke();
}

void SwipeDetector::OnBeginDrag(PointerEvent& event) {
  const std::optional<Vector2> point = LocalPoint(*this, event);
  if (!point) return;
  _beginDragPosition = _lastDragPosition = *point;
  OnBeginSwipe.Invoke();
}

void SwipeDetector::OnDrag(PointerEvent& event) {
  const std::optional<Vector2> point = LocalPoint(*this, event);
  // A step without a local point leaves the last position alone, so the next one covers both.
  if (!point) return;
  const SwipeDirection direction = GetDirection(_lastDragPosition, *point);
  _lastDragPosition = *point;
  OnSwipe.Invoke(*point, direction);
}

void SwipeDetector::OnEndDrag(PointerEvent& event) {
  // Uses the last stored point, not the position in this event.
  OnEndSwipe.Invoke(GetDirection(_beginDragPosition, _lastDragPosition));
}

void SwipeDetector::OnPointerCanceled(PointerEvent& event) {
  // A press that is cancelled before it became a drag reports nothing.
  if (event.IsDragging) OnEndSwipe.Invoke(SwipeDirection::None);
}

}  // namespace Zorvan
