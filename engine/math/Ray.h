/*
 * Holds a start and a direction, which the constructor brings to length 1 so that GetPoint
 * measures true distance.
 */
#pragma once

#include "engine/math/Vector3.h"

namespace Zorvan {

struct Ray {
  Vector3 Origin;
  Vector3 Direction = Vector3::Forward();  // of length 1

  Ray() = default;
  Ray(Vector3 origin, Vector3 direction) : Origin(origin), Direction(direction.Normalized()) {}

  Vector3 GetPoint(float distance) const { return Origin + Direction * distance; }
};

}  // namespace Zorvan
