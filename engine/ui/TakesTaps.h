#pragma once

#include "engine/graphics/Vector2.h"

namespace Zorvan {

class SceneObject;

// Whether a finger there would hit the object or something in it.
bool TakesTapsAt(Vector2 screenPoint, const SceneObject& object);
// Whether it would anywhere: what lies over the object leaves some of it free.
bool TakesTaps(const SceneObject& object);

}  // namespace Zorvan
