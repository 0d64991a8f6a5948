/*
 * Rates a point by its distance from the middle of a ball, between an inner and an outer radius,
 * and gives the direction to or from that middle. Radii and centre are worked out afresh from the
 * collider and the owner at each call, so a moved or scaled owner needs no refresh. The gizmos use
 * the same methods and so show the radii that the rating uses.
 */
#include "app/world/effects/overlap/OverlapAreaSphere.h"

#include <algorithm>

namespace Zorvan {

OverlapInfo OverlapAreaSphere::CalcOverlapRatio(Vector3 point) const {
  const Vector3 center = AreaPosition(), inwards = (center - point).Normalized();
  const float depth = Strength(Vector3::Distance(center, point), InsideRadius(), AreaRadius());
  OverlapInfo info =
      *_flipInsideOut ? OverlapInfo{1 - depth, -inwards} : OverlapInfo{depth, inwards};
  // With the mask None this clears points beyond the radius, for which CheckSection answers None
  // as well.
  if (CheckSection(point, center) == *_maskSection) info.Ratio = 0;
  return info;
}

float OverlapAreaSphere::AreaRadius() const {
  return areaCollider ? areaCollider->Radius * LargestDimensionScale() : 0;
}

float OverlapAreaSphere::InsideRadius() const {
  // With a radius of 4 and a share of 0.25 the inner radius is 1, or 3 when flipped.
  return AreaRadius() * (*_flipInsideOut ? 1 - *fadeDistanceFromEdge : *fadeDistanceFromEdge);
}

float OverlapAreaSphere::LargestDimensionScale() const {
  const Vector3 scale = Owner()->LocalScale();
  return std::max({scale.X, scale.Y, scale.Z});
}

Vector3 OverlapAreaSphere::AreaPosition() const {
  return Owner()->TransformPoint(areaCollider ? areaCollider->Center : Vector3());
}

OverlapSection OverlapAreaSphere::CheckSection(Vector3 target, Vector3 center) const {
  // A point exactly on the surface still belongs to a half, and one level with the centre to the
  // top.
  if (Vector3::Distance(target, center) > AreaRadius()) return Section::None;
  return target.Y < center.Y ? Section::HemiBottom : Section::HemiTop;
}

float OverlapAreaSphere::Remap(float v, float min, float max, float tmin, float tmax) {
  return Math::Lerp(tmin, tmax, Math::InverseLerp(min, max, v));
}

void OverlapAreaSphere::DrawGizmos(Gizmos& gizmos) const {
  const Vector3 center = AreaPosition();
  const float radius = AreaRadius();
  gizmos.WireSphere(center, radius, *_flipInsideOut ? Gizmos::Red : Gizmos::Yellow);
  gizmos.WireSphere(center, InsideRadius(), *_flipInsideOut ? Gizmos::Yellow : Gizmos::Red);
  if (*_maskSection == Section::None) return;
  // With a radius of 4 the box for the top half is centred 2 above the middle and scaled to 8 by 4
  // by 8.
  const Vector3 shift{0, *_maskSection == Section::HemiTop ? radius / 2 : -radius / 2, 0};
  gizmos.Box(Matrix4::TRS(center + shift, {}, {2 * radius, radius, 2 * radius}),
             *_maskSectionColor);
}

}  // namespace Zorvan
