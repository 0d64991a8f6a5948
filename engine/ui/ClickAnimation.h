#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

class SceneObject;

inline constexpr double ClickAnimationSeconds = 0.2;

// Shrinks a little and comes back to exactly the scale that it had. Ends also when the object goes.
Task<> ClickAnimationAsync(SceneObject* object);

}  // namespace Zorvan
