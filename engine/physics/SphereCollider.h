#pragma once

#include "engine/physics/Collider.h"

namespace Zorvan {

// Grows with the largest of its object's scales.
class SphereCollider : public Collider {
 public:
  Vector3 Center;
  float Radius = 0.5f;

  Solid GetSolid() const override;
};

}  // namespace Zorvan
