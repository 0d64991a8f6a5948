#pragma once

#include "engine/core/SceneObject.h"

namespace Zorvan {

// A place in the world with a direction, apart from any object.
struct TransformPoint {
  Vector3 Position;
  Quaternion Rotation;

  TransformPoint() = default;
  TransformPoint(Vector3 position, Quaternion rotation) : Position(position), Rotation(rotation) {}
  TransformPoint(float x, float y, float z, float turnX, float turnY, float turnZ, float turnW)
      : Position{x, y, z}, Rotation{turnX, turnY, turnZ, turnW} {}
  explicit TransformPoint(const SceneObject& object)
      : Position(object.Position()), Rotation(object.Rotation()) {}

  void Copy(const SceneObject& object) { *this = TransformPoint(object); }
  void Apply(SceneObject& object) const {
    object.SetPosition(Position);
    object.SetRotation(Rotation);
  }

  friend bool operator==(const TransformPoint&, const TransformPoint&) = default;
};

}  // namespace Zorvan
