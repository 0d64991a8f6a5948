#pragma once

#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// Names the fixtures that mark where an area ends.
class AreaLimiterPlacer : public Component {
  OPTIONAL_ELEMENT(SceneObject, _rootObject);
  OPTIONAL_ELEMENT(SceneObject, _poleObject);
  OPTIONAL_ELEMENT(SceneObject, _barrierObject);
};

}  // namespace Zorvan
