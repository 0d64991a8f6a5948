#pragma once

#include "engine/graphics/Rect.h"

namespace Zorvan {

class SceneObject;

// Moves the lists around the object until this part of it, a place on the screen, is in sight.
void ScrollIntoView(const SceneObject& object, Rect part);

}  // namespace Zorvan
