#pragma once

#include "engine/physics/Collider.h"

namespace Zorvan {

// Along its object's y axis; the height includes both round ends.
class CapsuleCollider : public Collider {
 public:
  Vector3 Center;
  float Radius = 0.5f;
  float Height = 1;

  Solid GetSolid() const override;
};

}  // namespace Zorvan
