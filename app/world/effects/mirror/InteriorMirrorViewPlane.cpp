/*
 * Rebuilds the mirror camera's projection and view each frame from the eye's position and three
 * corners of the glass. The corners give a right, an up and a normal towards the eye; the
 * projection's edges are then the glass as seen from there, so the picture fits it even when the
 * eye is off centre.
 */
#include "app/world/effects/mirror/InteriorMirrorViewPlane.h"

#include <cmath>

#include "engine/math/Math.h"

namespace Zorvan {

namespace {

constexpr float HalfSide = 5;
// An eye in the very glass sees nothing through it; the last picture stays.
constexpr float Nearest = 1e-4f;

// Looks down the negative z axis, with depth running from -1 at the near plane to 1 at the far
// one.
Matrix4 OffAxisProjection(float left, float right, float bottom, float top, float near, float far) {
  Matrix4 matrix;
  matrix.SetRow(0, {2 * near / (right - left), 0, (right + left) / (right - left), 0});
  matrix.SetRow(1, {0, 2 * near / (top - bottom), (top + bottom) / (top - bottom), 0});
  matrix.SetRow(2, {0, 0, (far + near) / (near - far), 2 * far * near / (near - far)});
  matrix.SetRow(3, {0, 0, -1, 0});
  return matrix;
}

}  // namespace

void InteriorMirrorViewPlane::OnEachFrame() {
  if (!mirrorPlane || !mirrorCamera) return;
  Camera& camera = *mirrorCamera;
  const Vector3 eye = camera.Owner()->Position();
  const Corners corners = CornersFrom(eye);
  const Vector3 right = (corners.LowerRight - corners.LowerLeft).Normalized();
  const Vector3 up = (corners.UpperLeft - corners.LowerLeft).Normalized();
  // CornersFrom orders the corners by the eye's side, so this points at the eye and the distance
  // below comes out positive on both sides.
  const Vector3 normal = -Vector3::Cross(right, up).Normalized();
  const float distance = -Vector3::Dot(corners.LowerLeft - eye, normal);
  const float near = *setNearClipPlane ? distance + *nearClipDistanceOffset : camera.NearClip;
  if (distance < Nearest || near < Nearest) return;
  camera.NearClip = near;

  const auto edge = [&](Vector3 axis, Vector3 corner) {
    // Similar triangles bring a corner from the glass to the near plane. With the eye 2 away, near
    // at 0.1 and a corner 5 to the right, the edge is 5 * 0.1 / 2 = 0.25.
    return Vector3::Dot(axis, corner - eye) * near / distance;
  };
  camera.SetProjectionMatrix(OffAxisProjection(
      edge(right, corners.LowerLeft), edge(right, corners.LowerRight), edge(up, corners.LowerLeft),
      edge(up, corners.UpperLeft), near, camera.FarClip));
  Matrix4 rotation;
  for (int row = 0; const Vector3 axis : {right, up, normal})
    rotation.SetRow(row++, Vector4::From(axis, 0));
  camera.SetWorldToCameraMatrix(rotation * Matrix4::Translate(-eye));
  if (*estimateViewFrustum) EstimateFrustum(corners, eye);
}

InteriorMirrorViewPlane::Corners InteriorMirrorViewPlane::CornersFrom(Vector3 eye) const {
  const Vector3 a = mirrorPlane->TransformPoint({-HalfSide, 0, -HalfSide});
  const Vector3 b = mirrorPlane->TransformPoint({HalfSide, 0, -HalfSide});
  const Vector3 c = mirrorPlane->TransformPoint({-HalfSide, 0, HalfSide});
  // The sign of this triple product tells the eye's side. From behind, the upper and lower edges
  // change places, which turns the normal round while right stays right.
  const bool isBehind = Vector3::Dot(Vector3::Cross(a - eye, c - eye), b - eye) > 0;
  return isBehind ? Corners{c, c + (b - a), a} : Corners{a, b, c};
}

void InteriorMirrorViewPlane::EstimateFrustum(const Corners& corners, Vector3 eye) {
  Camera& camera = *mirrorCamera;
  const auto& [a, b, c] = corners;
  // b and c are opposite corners, so their midpoint is the centre of the glass.
  camera.Owner()->LookAt((b + c) / 2, (c - a).Normalized());
  const float angle = std::atan(((b - a).Length() + (c - a).Length()) / (a - eye).Length());
  // An aspect below 1 widens the angle: 45 degrees at 0.5 become 90. A wide picture leaves it
  // alone.
  camera.FieldOfView = angle * Math::ToDegrees / std::min(camera.Aspect(), 1.f);
}

}  // namespace Zorvan
