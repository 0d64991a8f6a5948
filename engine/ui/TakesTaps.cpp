#include "engine/ui/TakesTaps.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

bool TakesTapsAt(Vector2 screenPoint, const SceneObject& object) {
  const SceneObject* top = EventSystem::Current().ObjectAt(screenPoint);
  return top && (top == &object || top->IsBelow(&object));
}

bool TakesTaps(const SceneObject& object) {
  const auto* place = object.Get<RectTransform>();
  return object.IsActive() && place && TakesTapsAt(place->WorldRect().Center(), object);
}

}  // namespace Zorvan
