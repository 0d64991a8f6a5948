#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

// Marks where the placement tool has laid out a scene's objects. The camera that was used for it
// must not show the running app.
class ObjectPlacer : public Component {
 public:
  Ref<SceneObject> DebugCam;

 protected:
  void OnCreate() override {
    if (DebugCam) DebugCam->SetActive(false);
  }
};

}  // namespace Zorvan
