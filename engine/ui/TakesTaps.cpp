/*
 * Finds out whether a tap would reach an object by asking the event system what lies on top at
 * sample points.
 */
#include "engine/ui/TakesTaps.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

bool TakesTapsAt(Vector2 screenPoint, const SceneObject& object) {
  const SceneObject* top = EventSystem::Current().ObjectAt(screenPoint);
  return top && (top == &object || top->IsBelow(&object));
}

bool TakesTaps(const SceneObject& object) {
  const auto* rect = object.Get<RectTransform>();
  if (!object.IsActive() || !rect) return false;
  const Screen& screen = Screen::Current();
  // Cut to the screen first, so that an object partly outside it is probed where it can be
  // touched.
  const Rect shown = rect->WorldRect().Intersection(Rect(0, 0, screen.Width(), screen.Height()));
  if (shown.IsEmpty()) return false;
  // Makes up to nine points, the centre first, and stops at the first hit. In a width of 200 they
  // lie at 100, 20 and 180.
  constexpr float Parts[] = {0.5f, 0.1f, 0.9f};
  return std::ranges::any_of(Parts, [&](float x) {
    return std::ranges::any_of(Parts, [&](float y) {
      return TakesTapsAt(shown.Min() + shown.Size() * Vector2{x, y}, object);
    });
  });
}

}  // namespace Zorvan
