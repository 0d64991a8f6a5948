/*
 * Computes boxes around drawn objects and carries boxes from one object's space to another's.
 * CalculateBounds collects the renderers' world boxes, Encapsulate reduces them to corners, and
 * GetMinMax finds the extremes of those for each component.
 */
#include "app/core/util/Bounds.h"

#include <algorithm>
#include <vector>

#include "engine/physics/CapsuleCollider.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

std::array<Vector3, 8> BoundsExtension::GetVertices(const Bounds& bounds) {
  const Vector3 min = bounds.Min(), max = bounds.Max();
  return {{{min.X, min.Y, min.Z},
           {max.X, min.Y, min.Z},
           {max.X, min.Y, max.Z},
           {min.X, min.Y, max.Z},
           {max.X, max.Y, max.Z},
           {max.X, max.Y, min.Z},
           {min.X, max.Y, min.Z},
           {min.X, max.Y, max.Z}}};
}

Bounds BoundsExtension::TransformBounds(const Bounds& bounds, const SceneObject& current,
                                        const SceneObject& target) {
  // The centre is carried over as a point and the extents as a vector, so the objects' positions
  // affect only the centre.
  return {target.InverseTransformPoint(current.TransformPoint(bounds.Center)),
          target.InverseTransformVector(current.TransformVector(bounds.Extents))};
}

Bounds BoundsUtils::CalculateBounds(const SceneObject& object) {
  std::vector<Bounds> boxes;
  for (const Renderer* renderer : object.AllInChildren<Renderer>()) {
    boxes.push_back(renderer->WorldBounds());
  }
  return Encapsulate(boxes);
}

Bounds BoundsUtils::Encapsulate(std::span<const Bounds> boxes) {
  // A lone box goes back unchanged, without a detour through its corners.
  if (boxes.size() == 1) return boxes[0];
  std::vector<Vector3> corners;
  // Two opposite corners of each box are enough, since the extremes are taken for each component
  // separately.
  for (const Bounds& box : boxes) corners.insert(corners.end(), {box.Min(), box.Max()});
  const auto [min, max] = VectorUtils::GetMinMax(corners);
  return Bounds::FromMinMax(min, max);
}

void BoundsUtils::SetCapsuleSize(const Bounds& bounds, CapsuleCollider& collider) {
  // Extents are half sizes: (1, 2, 3) gives a centre at height 2, a radius of 2, the mean of 1 and
  // 3, and a height of 4.
  const Vector3 extents = bounds.Extents;
  collider.Center = {0, extents.Y, 0};
  collider.Radius = (extents.X + extents.Z) / 2;
  collider.Height = extents.Y * 2;
}

std::pair<Vector3, Vector3> VectorUtils::GetMinMax(std::span<const Vector3> vectors) {
  // Encapsulate gets here with no corners when it has no boxes; there is no first vector to start
  // from then.
  if (vectors.empty()) return {};
  Vector3 min = vectors[0], max = vectors[0];
  for (const Vector3& v : vectors) {
    min = Vector3::Min(min, v);
    max = Vector3::Max(max, v);
  }
  return {min, max};
}

}  // namespace Zorvan
