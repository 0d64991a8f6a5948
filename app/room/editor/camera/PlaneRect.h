#pragma once

#include "engine/graphics/Vector2.h"
#include "engine/math/Bounds.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// How far the middle of a room may be panned, along a camera's right and up.
class PlaneRect {
 public:
  PlaneRect() = default;
  // The rotation leads from the world into the camera's axes.
  PlaneRect(Quaternion rotation, const Bounds& roomBounds);
  // Half of the box's breadth and height, as that camera sees it.
  static Vector2 SeenExtents(Quaternion rotation, const Bounds& box);

  // A quarter of the room always stays within what is seen.
  void SetViewport(Vector2 min, Vector2 max);
  // Also onto the plane through the origin that faces the camera. Nothing without a viewport.
  Vector3 Clamp(Vector3 point) const;

  Quaternion Rotation;
  Vector2 ViewportMin, ViewportMax;

 private:
  Vector2 _offset;
};

}  // namespace Zorvan
