#pragma once

#include <cstdint>

#include "engine/core/SceneObject.h"
#include "engine/render/Gizmos.h"

namespace Zorvan {

// Where a piece of rubbish may lie.
class ItemSpawnPoint : public Component, public IGizmoSource {
 public:
  std::int64_t Id = 0;

  void DrawGizmos(Gizmos& gizmos) const override {
    gizmos.WireSphere(Owner()->Position(), 0.5f, {0, 0, 1});
  }
};

}  // namespace Zorvan
