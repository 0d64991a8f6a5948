/*
 * A box, with its centre and full edge lengths in its object's space.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace Zorvan {

class BoxCollider : public Collider {
 public:
  Vector3 Center;
  Vector3 Size = Vector3::One();

  Solid GetSolid() const override;
};

}  // namespace Zorvan
