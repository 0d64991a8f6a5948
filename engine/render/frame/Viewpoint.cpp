/*
 * Answers what a camera can see and how large things look through it. The constructor works out
 * the combined matrix, the eye, the spread of the lens and the six clip planes once, and the
 * queries only read them. View and Projection are open to change, but nothing derived follows, so
 * other matrices need another Viewpoint.
 */
#include "engine/render/frame/Viewpoint.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float SpreadOfSixtyDegrees = 0.57735f;

}  // namespace

Viewpoint::Viewpoint(const Matrix4& view, const Matrix4& projection, int width, int height,
                     int mask)
    : View(view),
      Projection(projection),
      ToClip(projection * view),
      Eye(view.Inverse().Position()),
      Width(width),
      Height(height),
      CullingMask(mask),
      Spread(1 / std::max(std::abs(projection(1, 1)), 1e-6f)) {
  for (int side = 0; side < 6; ++side) {
    // A point is inside while x, y and z lie between -w and w. Side 0 gives w - x >= 0, side 1
    // gives w + x >= 0, and so on for y and z.
    _planes[side] = ToClip.Row(3) + ToClip.Row(side / 2) * (side % 2 ? 1 : -1);
  }
}

Viewpoint Viewpoint::Of(const Camera& camera) {
  return {camera.WorldToCameraMatrix(), camera.ProjectionMatrix(), camera.PixelWidth(),
          camera.PixelHeight(), camera.CullingMask};
}

bool Viewpoint::Sees(const Bounds& bounds) const {
  return std::ranges::all_of(_planes, [&bounds](const Vector4& plane) {
    const Vector3 normal = plane.Xyz();
    // Tests the corner farthest along the normal: if even that is outside one plane, nothing
    // shows. Both sides scale with the normal, so it needs no unit length.
    return Vector3::Dot(normal, bounds.Center) + Vector3::Dot(normal.Abs(), bounds.Extents) >=
           -plane.W;
  });
}

float Viewpoint::ScreenHeightOf(Vector3 center, float size) const {
  const float distance = IsOrthographic() ? 1 : std::max(Vector3::Distance(center, Eye), 1e-4f);
  // Through a lens of 60 degrees, 1 m at 10 m away covers 1 / (2 * 0.577 * 10), about 0.087.
  return size * Detail / (2 * Spread * distance);
}

float Viewpoint::SeemingDistance(float distance) const {
  return (IsOrthographic() ? 1 : distance) * Spread / SpreadOfSixtyDegrees / Detail;
}

Rect Viewpoint::ViewportAround(const Bounds& bounds) const {
  const Rect all{0, 0, 1, 1};
  Vector2 low{1, 1}, high{0, 0};
  for (int corner = 0; corner < 8; ++corner) {
    const Vector3 side(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    const Vector4 clip =
        ToClip * Vector4::From(bounds.Center + Vector3::Scale(bounds.Extents, side), 1);
    // Dividing by such a W would give a meaningless point, so the whole picture is the answer. Put
    // this way round, the test catches NaN too.
    if (!(clip.W > 1e-4f)) return all;
    const Vector2 point{clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f};
    low = {std::min(low.X, point.X), std::min(low.Y, point.Y)};
    high = {std::max(high.X, point.X), std::max(high.Y, point.Y)};
  }
  return Rect::FromMinMax(low, high).Intersection(all);
}

}  // namespace Zorvan
