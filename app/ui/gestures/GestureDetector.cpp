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
  if (fingers.size() >= 2) _lastDistance = Distance(fingers);
}

void GestureDetector::OnDrag(PointerEvent& event) {
  const std::vector<Vector2> fingers = FingersDown();
  if (fingers.size() == 1) _drag.Publish(event.Delta);
  if (fingers.size() < 2) return;
  const float distance = Distance(fingers);
  _pinch.Publish(distance - std::exchange(_lastDistance, distance));
}

void GestureDetector::OnScroll(PointerEvent& event) {
  if (event.Scroll.Y != 0) _pinch.Publish(event.Scroll.Y * PinchOfANotch);
}

}  // namespace Zorvan
