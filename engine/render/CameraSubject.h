#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

// On a camera's object: whom it shows. What is slim, such as a leaf or a trunk, fades before them.
class CameraSubject final : public Component {
 public:
  Ref<SceneObject> Shown;
};

}  // namespace Zorvan
