/*
 * Boxes are kept as centre and half size, which makes overlap tests and transforms short, while
 * growing, clamping and ray tests go through the corners.
 */
#include "engine/math/Bounds.h"

#include <algorithm>
#include <limits>

#include "engine/math/Matrix4.h"
#include "engine/math/Ray.h"

namespace Zorvan {

Bounds Bounds::Around(std::span<const Vector3> points) {
  if (points.empty()) return {};
  // Begun with the first point, not with zero, which would pull the origin into the box.
  Vector3 min = points[0], max = points[0];
  for (const Vector3& point : points) {
    min = Vector3::Min(min, point);
    max = Vector3::Max(max, point);
  }
  return FromMinMax(min, max);
}

void Bounds::Encapsulate(Vector3 point) {
  Encapsulate(Bounds{point, {}});
}

void Bounds::Encapsulate(const Bounds& other) {
  *this = FromMinMax(Vector3::Min(Min(), other.Min()), Vector3::Max(Max(), other.Max()));
}

bool Bounds::Contains(Vector3 point) const {
  return Intersects({point, {}});
}

bool Bounds::Intersects(const Bounds& other) const {
  // On each axis the centres may be as far apart as both half sizes together: 3 apart with 1 and 2
  // still touches.
  const Vector3 apart = (Center - other.Center).Abs(), reach = Extents + other.Extents;
  return apart.X <= reach.X && apart.Y <= reach.Y && apart.Z <= reach.Z;
}

Vector3 Bounds::ClosestPoint(Vector3 point) const {
  return Vector3::Min(Vector3::Max(point, Min()), Max());
}

std::optional<float> Bounds::Raycast(const Ray& ray) const {
  float enter = 0, leave = std::numeric_limits<float>::max();
  const Vector3 low = Min() - ray.Origin, high = Max() - ray.Origin;
  for (int axis = 0; axis < 3; ++axis) {
    const float direction = ray.Direction[axis];
    // A ray along the faces never crosses them, so it only has to start between them. Dividing by
    // 0 could give NaN on a face.
    if (direction == 0) {
      if (low[axis] > 0 || high[axis] < 0) return std::nullopt;
      continue;
    }
    const float a = low[axis] / direction, b = high[axis] / direction;
    // The ray is inside from the last entry to the first exit. From -5 towards a box from -1 to 1
    // it enters at 4 and leaves at 6. A box behind has a negative exit and is missed.
    enter = std::max(enter, std::min(a, b));
    leave = std::min(leave, std::max(a, b));
  }
  return enter <= leave ? std::optional(enter) : std::nullopt;
}

Bounds Bounds::Transformed(const Matrix4& matrix) const {
  const Vector3 half = Extents.Abs();
  return {matrix.MultiplyPoint(Center), matrix.Column(0).Xyz().Abs() * half.X +
                                            matrix.Column(1).Xyz().Abs() * half.Y +
                                            matrix.Column(2).Xyz().Abs() * half.Z};
}

}  // namespace Zorvan
