#include "app/core/util/Bounds.h"

#include <algorithm>
#include <vector>

#include "app/core/authoring/Colliders.h"
#include "app/core/authoring/Renderer.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

// Vectors are turned and scaled like points, but not moved.
Vector3 ToWorld(Vector3 vector, const SceneObject* space) {
  for (; space; space = space->Parent()) {
    vector = space->LocalRotation().Rotate(Vector3::Scale(space->LocalScale(), vector));
  }
  return vector;
}

Vector3 ToLocal(Vector3 vector, const SceneObject* space) {
  if (!space) return vector;
  const Vector3 turned =
      space->LocalRotation().Inverse().Rotate(ToLocal(vector, space->Parent()));
  const auto ratio = [](float a, float b) { return b == 0 ? 0 : a / b; };
  const Vector3 scale = space->LocalScale();
  return {ratio(turned.X, scale.X), ratio(turned.Y, scale.Y), ratio(turned.Z, scale.Z)};
}

}  // namespace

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
  return {target.InverseTransformPoint(current.TransformPoint(bounds.Center)),
          ToLocal(ToWorld(bounds.Extents, &current), &target)};
}

Bounds BoundsUtils::CalculateBounds(const SceneObject& object) {
  std::vector<Bounds> boxes;
  for (const Renderer* renderer : object.AllInChildren<Renderer>()) {
    boxes.push_back(renderer->WorldBounds());
  }
  return Encapsulate(boxes);
}

Bounds BoundsUtils::Encapsulate(std::span<const Bounds> boxes) {
  if (boxes.size() == 1) return boxes[0];
  std::vector<Vector3> corners;
  for (const Bounds& box : boxes) corners.insert(corners.end(), {box.Min(), box.Max()});
  const auto [min, max] = VectorUtils::GetMinMax(corners);
  return Bounds::FromMinMax(min, max);
}

void BoundsUtils::SetCapsuleSize(const Bounds& bounds, CapsuleCollider& collider) {
  const Vector3 extents = bounds.Extents;
  collider.Center = {0, extents.Y, 0};
  collider.Radius = (extents.X + extents.Z) / 2;
  collider.Height = extents.Y * 2;
}

std::pair<Vector3, Vector3> VectorUtils::GetMinMax(std::span<const Vector3> vectors) {
  if (vectors.empty()) return {};
  Vector3 min = vectors[0], max = vectors[0];
  for (const Vector3& v : vectors) {
    min = {std::min(min.X, v.X), std::min(min.Y, v.Y), std::min(min.Z, v.Z)};
    max = {std::max(max.X, v.X), std::max(max.Y, v.Y), std::max(max.Z, v.Z)};
  }
  return {min, max};
}

}  // namespace Zorvan
