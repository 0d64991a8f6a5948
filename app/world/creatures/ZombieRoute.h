#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/render/Gizmos.h"

namespace Zorvan {

// A way along which a figure walks: zombies, and the drummer.
class ZombieRoute : public Component, public IGizmoSource {
 public:
  std::vector<Ref<SceneObject>> positionList;
  // Round and round; otherwise back and forth.
  bool IsLoop = false;

  void DrawGizmos(Gizmos& gizmos) const override;
};

}  // namespace Zorvan
