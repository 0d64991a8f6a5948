/*
 * Measures how near a point is to the sides of a box, in the box's own space, and draws the box
 * with its inner margin as gizmos.
 */
#include "app/events/aquarium/TankArea.h"

#include <algorithm>

namespace Zorvan {

OverlapInfo TankArea::CalcOverlapRatio(Vector3 point) const {
  const Vector3 place = Owner()->InverseTransformPoint(point) - _areaCollider->Center;
  const Vector3 half = _areaCollider->Size / 2;
  Vector3 glass;
  for (int axis = 0; axis < 3; ++axis) {
    // With a half size of 5 and a margin of 1, a place at 4 gives 0, at 4.5 gives 0.5 and at 5
    // gives 1.
    const float nearness =
        Math::InverseLerp(half[axis] - (*_margin)[axis], half[axis], std::abs(place[axis]));
    glass[axis] = nearness * Math::Sign(place[axis]);
  }
  // In a corner the sides add up: two at 1 make a length of 1.41, hence the cap.
  return {std::min(glass.Length(), 1.f), Owner()->TransformDirection(glass.Normalized())};
}

void TankArea::DrawGizmos(Gizmos& gizmos) const {
  const Vector3 middle = Owner()->TransformPoint(_areaCollider->Center);
  for (const Vector3 size : {_areaCollider->Size, _areaCollider->Size - *_margin * 2})
    gizmos.WireBox(Matrix4::TRS(middle, Owner()->Rotation(), size), Gizmos::Yellow);
}

}  // namespace Zorvan
