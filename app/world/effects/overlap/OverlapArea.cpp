/*
 * Rates how deep a point lies in a turned box by measuring its distance from the box's centre
 * along each axis separately. Each distance becomes a strength between the inner and outer box,
 * and the weakest of the three counts, so a point outside on one axis gets 0.
 */
#include "app/world/effects/overlap/OverlapArea.h"

#include <algorithm>
#include <limits>

namespace Zorvan {

OverlapInfo OverlapArea::CalcOverlapRatio(Vector3 point) const {
  const SceneObject& object = *Owner();
  // Halved because distances run from the centre. A side of 10 with a fade of 1 gives 4 and 5, so
  // 4.5 along that axis rates 0.5.
  const Vector3 inner = InAreaSize() / 2, outer = AreaSize() / 2;
  return {std::min({CalcAxisStrength(point, object.Right(), inner.X, outer.X),
                    CalcAxisStrength(point, object.Up(), inner.Y, outer.Y),
                    CalcAxisStrength(point, object.Forward(), inner.Z, outer.Z)}),
          (object.Position() - point).Normalized()};
}

Vector3 OverlapArea::AreaSize() const {
  // A mirrored object has a negative scale, but a size must not be negative.
  return areaCollider ? Vector3::Scale(areaCollider->Size, Owner()->WorldScale()).Abs() : Vector3();
}

Vector3 OverlapArea::AreaPosition() const {
  return Owner()->TransformPoint(areaCollider ? areaCollider->Center : Vector3());
}

float OverlapArea::CalcAxisStrength(Vector3 target, Vector3 axisDirection, float inDistance,
                                    float outDistance) const {
  // The crossing point differs from the target only along the axis, so offsets sideways don't
  // count.
  const float distance =
      Vector3::Distance(target, CrossPoint(target, AreaPosition(), axisDirection));
  return Strength(distance, inDistance, outDistance);
}

Vector3 OverlapArea::CrossPoint(Vector3 from, Vector3 to, Vector3 direction) {
  const float squared = direction.SqrLength();
  // A direction without length would divide 0 by 0.
  if (squared < std::numeric_limits<float>::denorm_min()) return from;
  // Dividing by the squared length lets the direction have any length.
  return from + direction * (Vector3::Dot(to - from, direction) / squared);
}

void OverlapArea::DrawGizmos(Gizmos& gizmos) const {
  const Quaternion rotation = Owner()->Rotation();
  gizmos.WireBox(Matrix4::TRS(AreaPosition(), rotation, InAreaSize()), Gizmos::Red);
  gizmos.WireBox(Matrix4::TRS(AreaPosition(), rotation, AreaSize()), Gizmos::Yellow);
}

}  // namespace Zorvan
