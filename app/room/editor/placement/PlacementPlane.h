#pragma once

#include "engine/graphics/Vector2.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

class SceneObject;

// A rectangle in space on which items may be put. Its own x and y span it, around its middle.
struct PlacementPlane {
  Quaternion Rotation;
  Vector3 Center;
  Vector2 Size;

  Vector3 Normal() const { return Rotation.Rotate(Vector3::Forward()); }
  Vector2 Min() const { return Size / -2; }
  Vector2 Max() const { return Size / 2; }
  Quaternion InverseRotation() const { return Rotation.Inverse(); }

  // From the object's space into the world.
  PlacementPlane Shift(const SceneObject& object) const;

  Vector3 TransformPoint(Vector2 point) const;
  // These drop what lies along the normal.
  Vector2 InverseTransformPoint(Vector3 point) const;
  Vector2 InverseTransformOffset(Vector3 offset) const;
  Vector2 InverseTransformSize(Vector3 size) const;

  // Good for planes that face the origin, as a room's walls do in its own space.
  float GetDistanceToPoint(Vector3 point) const;
};

}  // namespace Zorvan
