#pragma once

#include <optional>
#include <span>

#include "engine/math/Vector3.h"

namespace Zorvan {

struct Matrix4;
struct Ray;

// A box along the axes.
struct Bounds {
  Vector3 Center;
  Vector3 Extents;  // half the size

  static constexpr Bounds FromMinMax(Vector3 min, Vector3 max) {
    return {(min + max) / 2, (max - min) / 2};
  }
  // Empty without any point.
  static Bounds Around(std::span<const Vector3> points);

  constexpr Vector3 Size() const { return Extents * 2; }
  constexpr Vector3 Min() const { return Center - Extents; }
  constexpr Vector3 Max() const { return Center + Extents; }

  void Encapsulate(Vector3 point);
  void Encapsulate(const Bounds& other);
  // The faces count as inside.
  bool Contains(Vector3 point) const;
  bool Intersects(const Bounds& other) const;
  // The point itself when it is inside.
  Vector3 ClosestPoint(Vector3 point) const;
  // How far along the ray it is met; 0 from inside.
  std::optional<float> Raycast(const Ray& ray) const;
  // Around this box as it stands in another space.
  Bounds Transformed(const Matrix4& matrix) const;

  friend constexpr bool operator==(const Bounds&, const Bounds&) = default;
};

}  // namespace Zorvan
