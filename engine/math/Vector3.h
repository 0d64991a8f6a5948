#pragma once

#include <cmath>

namespace Zorvan {

// Left-handed, y up, z forward.
struct Vector3 {
  float X = 0, Y = 0, Z = 0;

  static constexpr Vector3 One() { return {1, 1, 1}; }
  static constexpr Vector3 Up() { return {0, 1, 0}; }
  static constexpr Vector3 Forward() { return {0, 0, 1}; }
  static constexpr Vector3 Right() { return {1, 0, 0}; }

  float Length() const { return std::sqrt(Dot(*this, *this)); }
  // A vector of next to no length has no direction and becomes zero.
  Vector3 Normalized() const {
    const float length = Length();
    return length > 0.00001f ? *this / length : Vector3{};
  }
  static constexpr float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
  static constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
  }
  static constexpr Vector3 Scale(Vector3 a, Vector3 b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }
  static float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
  static constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

  friend constexpr Vector3 operator+(Vector3 a, Vector3 b) {
    return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
  }
  friend constexpr Vector3 operator-(Vector3 a, Vector3 b) {
    return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
  }
  friend constexpr Vector3 operator-(Vector3 a) { return {-a.X, -a.Y, -a.Z}; }
  friend constexpr Vector3 operator*(Vector3 a, float s) { return {a.X * s, a.Y * s, a.Z * s}; }
  friend constexpr Vector3 operator*(float s, Vector3 a) { return a * s; }
  friend constexpr Vector3 operator/(Vector3 a, float s) { return {a.X / s, a.Y / s, a.Z / s}; }
  friend constexpr bool operator==(Vector3, Vector3) = default;
};

}  // namespace Zorvan
