#pragma once

#include <cstdint>

#include "engine/core/SceneObject.h"
#include "engine/render/Gizmos.h"

namespace Zorvan {

// Where a zombie begins.
class ZombieSpawnPoint : public Component, public IGizmoSource {
 public:
  // Of the zombie's row in the master data.
  std::int64_t Id = 0;

  void DrawGizmos(Gizmos& gizmos) const override {
    gizmos.WireSphere(Owner()->Position(), 0.5f, {0, 1, 0});
  }
};

}  // namespace Zorvan
