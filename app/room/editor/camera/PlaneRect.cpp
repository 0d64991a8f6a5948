/*
 * Measures a room in a camera's axes and limits where its middle may go: points are rotated into
 * those axes, clamped there and rotated back.
 */
#include "app/room/editor/camera/PlaneRect.h"

#include <algorithm>

#include "engine/math/Matrix4.h"

namespace Zorvan {

PlaneRect::PlaneRect(Quaternion rotation, const Bounds& roomBounds)
    : Rotation(rotation), _offset(SeenExtents(rotation, roomBounds) / 2) {}

Vector2 PlaneRect::SeenExtents(Quaternion rotation, const Bounds& box) {
  const Vector3 seen = box.Transformed(Matrix4::TRS({}, rotation, Vector3::One())).Extents;
  return {seen.X, seen.Y};
}

void PlaneRect::SetViewport(Vector2 min, Vector2 max) {
  // With a room 8 wide the offset is 2, so a view from -5 to 5 lets the middle reach 7; the room
  // then spans 3 to 11.
  ViewportMin = min - _offset;
  ViewportMax = max + _offset;
}

Vector3 PlaneRect::Clamp(Vector3 point) const {
  if ((ViewportMax - ViewportMin).Length() < 1e-5f) return point;
  const Vector3 seen = Rotation.Rotate(point);
  return Rotation.Inverse().Rotate({std::clamp(seen.X, ViewportMin.X, ViewportMax.X),
                                    std::clamp(seen.Y, ViewportMin.Y, ViewportMax.Y), 0});
}

}  // namespace Zorvan
