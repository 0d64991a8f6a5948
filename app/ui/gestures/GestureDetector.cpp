/*
 * Turns pointer events into a stream of drag deltas and a stream of pinch amounts. Presses and
 * drags re-read the touches that are down, and _lastDistance carries the gap between two fingers
 * from one event to the next, 0 standing for fewer than two.
 */
#include "app/ui/gestures/GestureDetector.h"

#include <cmath>

#include "engine/input/Input.h"

namespace Zorvan {

namespace {

constexpr float PinchOfANotch = 60;

std::vector<Vector2> FingersDown() {
  std::vector<Vector2> fingers;
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.IsDown()) fingers.push_back(touch.Position);
  }
  return fingers;
}

float Distance(const std::vector<Vector2>& fingers) {
  const Vector2 way = fingers[1] - fingers[0];
  return std::hypot(way.X, way.Y);
}

}  // namespace

void GestureDetector::OnPointerDown(PointerEvent& event) {
  const std::vector<Vector2> fingers = FingersDown();
  _lastDistance = fingers.size() >= 2 ? Distance(fingers) : 0;
}

void GestureDetector::OnDrag(PointerEvent& event) {
  const std::vector<Vector2> fingers = FingersDown();
  const float distance = fingers.size() >= 2 ? Distance(fingers) : 0;
  // A gap that grows from 300 to 340 publishes 40. The first event with two fingers only records
  // their gap.
  const float before = std::exchange(_lastDistance, distance);
  if (fingers.size() == 1) _drag.Publish(event.Delta);
  // The second finger may have come down elsewhere, such as on a button.
  if (before <= 0 || distance <= 0) return;
  // Set before publishing, so that subscribers can read the matching PinchCenter().
  _pinchCenter = (fingers[0] + fingers[1]) / 2;
  _pinch.Publish(distance - before);
}

void GestureDetector::OnScroll(PointerEvent& event) {
  if (event.Scroll.Y == 0) return;
  _pinchCenter = event.Position;
  _pinch.Publish(event.Scroll.Y * PinchOfANotch);
}

}  // namespace Zorvan
