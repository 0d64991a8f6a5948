#pragma once

#include "engine/physics/BoxCollider.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

// Sets a cushion upright whose model was made lying down. For those who build rooms.
class CushionTransformer : public Component {
 public:
  Ref<SceneObject> RendererRoot;
  Ref<Renderer> Model;
  Ref<BoxCollider> Box;

  // The cushion then stands on the object's origin, and the box fits it.
  void BeginTransform();
};

}  // namespace Zorvan
