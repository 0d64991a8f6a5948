#pragma once

#include <memory>

#include "engine/physics/Collider.h"

namespace Zorvan {

class CollisionMesh;

// Triangles: a surface without an inside. Without a mesh nothing touches it.
class MeshCollider : public Collider {
 public:
  std::shared_ptr<const CollisionMesh> SharedMesh;

  Solid GetSolid() const override;
};

}  // namespace Zorvan
