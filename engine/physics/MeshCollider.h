#pragma once

#include <memory>

#include "engine/physics/Collider.h"

namespace Zorvan {

class CollisionMesh;

// Triangles: a surface, which as a trigger also has what it encloses. Without a mesh nothing
// touches it.
class MeshCollider : public Collider {
 public:
  std::shared_ptr<const CollisionMesh> SharedMesh;

  Solid GetSolid() const override;
};

}  // namespace Zorvan
