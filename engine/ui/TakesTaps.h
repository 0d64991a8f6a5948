#pragma once

#include "engine/graphics/Vector2.h"

namespace Zorvan {

class SceneObject;

// Whether a finger there, or on the middle of the object, would hit it or something in it. Else
// something lies over it, or it is off the screen.
bool TakesTapsAt(Vector2 screenPoint, const SceneObject& object);
bool TakesTaps(const SceneObject& object);

}  // namespace Zorvan
