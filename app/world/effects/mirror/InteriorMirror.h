#pragma once

#include "engine/assets/Element.h"
#include "engine/render/Camera.h"

namespace Zorvan {

// Keeps the camera of its object at the main camera's reflection in the mirror's plane, whose
// normal is its y axis.
class InteriorMirror : public Component {
 public:
  OPTIONAL_ELEMENT(SceneObject, mirrorPlane);
  Ref<Camera> mainCamera;
  Ref<Camera> mirrorCamera;

 private:
  void OnFirstFrame() override;
  void OnEachFrame() override;
};

}  // namespace Zorvan
