#pragma once

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// What others bump into or enter. Measured in the object's own space.
class Collider : public Component {};

class BoxCollider : public Collider {
 public:
  Vector3 Center;
  Vector3 Size = Vector3::One();
};

// Upright; the height includes both round ends.
class CapsuleCollider : public Collider {
 public:
  Vector3 Center;
  float Radius = 0.5f;
  float Height = 1;
};

}  // namespace Zorvan
