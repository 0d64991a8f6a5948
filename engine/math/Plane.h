#pragma once

#include <optional>

#include "engine/math/Ray.h"

namespace Zorvan {

// All points p with Dot(Normal, p) + Distance = 0.
struct Plane {
  Vector3 Normal = Vector3::Up();
  float Distance = 0;

  Plane() = default;
  Plane(Vector3 normal, float distance) : Normal(normal.Normalized()), Distance(distance) {}
  static Plane Through(Vector3 point, Vector3 normal) {
    return {normal, -Vector3::Dot(normal.Normalized(), point)};
  }

  // Positive on the side that the normal points to.
  float DistanceTo(Vector3 point) const { return Vector3::Dot(Normal, point) + Distance; }
  Vector3 ClosestPoint(Vector3 point) const { return point - Normal * DistanceTo(point); }
  // How far along the ray it is met, from either side; none when it lies behind or alongside.
  std::optional<float> Raycast(const Ray& ray) const {
    const float slope = Vector3::Dot(Normal, ray.Direction);
    if (std::abs(slope) < 1e-7f) return std::nullopt;
    const float along = -DistanceTo(ray.Origin) / slope;
    return along >= 0 ? std::optional(along) : std::nullopt;
  }
};

}  // namespace Zorvan
