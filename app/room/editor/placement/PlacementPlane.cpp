/*
 * Converts between a rectangle's own x and y and the space in which its Rotation and Center are
 * given.
 */
#include "app/room/editor/placement/PlacementPlane.h"

#include <cmath>

#include "engine/core/SceneObject.h"

namespace Zorvan {

PlacementPlane PlacementPlane::Shift(const SceneObject& object) const {
  // The object's turn stands on the left because it applies after the plane's own.
  return {object.Rotation() * Rotation, object.TransformPoint(Center), Size};
}

Vector3 PlacementPlane::TransformPoint(Vector2 point) const {
  return Rotation.Rotate({point.X, point.Y, 0}) + Center;
}

Vector2 PlacementPlane::InverseTransformPoint(Vector3 point) const {
  return InverseTransformOffset(point - Center);
}

Vector2 PlacementPlane::InverseTransformOffset(Vector3 offset) const {
  const Vector3 own = InverseRotation().Rotate(offset);
  return {own.X, own.Y};
}

Vector2 PlacementPlane::InverseTransformSize(Vector3 size) const {
  const Vector2 own = InverseTransformOffset(size);
  // The turn may flip signs, but a size has none: on a plane turned by -90 about x, (1, 2, 3)
  // becomes (1, 3).
  return {std::abs(own.X), std::abs(own.Y)};
}

float PlacementPlane::GetDistanceToPoint(Vector3 point) const {
  return Vector3::Dot(Normal().Normalized(), point) + Center.Length();
}

}  // namespace Zorvan
