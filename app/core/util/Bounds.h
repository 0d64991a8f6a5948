#pragma once

#include <array>
#include <span>
#include <utility>

#include "engine/graphics/Vector2.h"
#include "engine/math/Bounds.h"

namespace Zorvan {

class CapsuleCollider;
class SceneObject;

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

// A copy with one component replaced is Vector3's own WithX, WithY or WithZ.
namespace VectorExtension {

inline Vector2 ToVector2XZ(Vector3 v) {
  return {v.X, v.Z};
}
inline Vector2 Abs(Vector2 v) {
  return {std::abs(v.X), std::abs(v.Y)};
}
inline Vector2 SetX(Vector2 v, float x) {
  return {x, v.Y};
}
inline Vector2 SetY(Vector2 v, float y) {
  return {v.X, y};
}

}  // namespace VectorExtension

namespace VectorUtils {

// The smallest and the largest of each component; zero without any vector.
std::pair<Vector3, Vector3> GetMinMax(std::span<const Vector3> vectors);
inline Vector3 GetMin(std::span<const Vector3> vectors) {
  return GetMinMax(vectors).first;
}
inline Vector3 GetMax(std::span<const Vector3> vectors) {
  return GetMinMax(vectors).second;
}

}  // namespace VectorUtils

}  // namespace Zorvan
