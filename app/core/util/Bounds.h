#pragma once

#include <array>
#include <span>
#include <utility>

#include "engine/math/Vector3.h"

namespace Zorvan {

class CapsuleCollider;
class SceneObject;

// A box along the axes.
struct Bounds {
  Vector3 Center;
  Vector3 Extents;  // half the size

  static constexpr Bounds FromMinMax(Vector3 min, Vector3 max) {
    return {(min + max) / 2, (max - min) / 2};
  }
  constexpr Vector3 Size() const { return Extents * 2; }
  constexpr Vector3 Min() const { return Center - Extents; }
  constexpr Vector3 Max() const { return Center + Extents; }

  friend constexpr bool operator==(const Bounds&, const Bounds&) = default;
};

namespace BoundsExtension {

// The lower face from the smallest corner round, then the upper one from the largest back.
std::array<Vector3, 8> GetVertices(const Bounds& bounds);
// A box in one object's space as another object sees it. A turned or mirrored object can make parts
// of the size negative.
Bounds TransformBounds(const Bounds& bounds, const SceneObject& current, const SceneObject& target);

}  // namespace BoundsExtension

namespace BoundsUtils {

// Around all that is drawn of an object and its active descendants; empty when nothing is.
Bounds CalculateBounds(const SceneObject& object);
// Around all boxes; empty without any.
Bounds Encapsulate(std::span<const Bounds> boxes);
// As large as the box, standing on the collider's own origin.
void SetCapsuleSize(const Bounds& bounds, CapsuleCollider& collider);

}  // namespace BoundsUtils

namespace VectorUtils {

// The smallest and the largest of each component; zero without any vector.
std::pair<Vector3, Vector3> GetMinMax(std::span<const Vector3> vectors);

}  // namespace VectorUtils

}  // namespace Zorvan
