#pragma once

#include "engine/math/Vector3.h"

namespace Zorvan {

// A rotation. Its sign is kept as it was made, because stored poses are compared with it.
struct Quaternion {
  float X = 0, Y = 0, Z = 0, W = 1;

  static constexpr Quaternion Identity() { return {}; }
  // Degrees, applied about z, then x, then y, all about fixed axes.
  static Quaternion FromEuler(Vector3 degrees);
  static Quaternion FromAxisAngle(Vector3 axis, float degrees);
  static Quaternion LookRotation(Vector3 forward, Vector3 up = Vector3::Up());
  static Quaternion Slerp(Quaternion a, Quaternion b, float t);
  // The short way too, but cheaper and not quite even in speed.
  static Quaternion Lerp(Quaternion a, Quaternion b, float t);
  // The least turn that takes one direction to the other.
  static Quaternion FromToRotation(Vector3 from, Vector3 to);
  static Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees);
  // Degrees, from 0 to 180.
  static float Angle(Quaternion a, Quaternion b);
  static constexpr float Dot(Quaternion a, Quaternion b) {
    return a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
  }

  // Degrees in 0 to 360.
  Vector3 ToEuler() const;
  constexpr Quaternion Inverse() const { return {-X, -Y, -Z, W}; }
  // No turn where it has no length.
  Quaternion Normalized() const;
  Vector3 Rotate(Vector3 v) const;

  friend Vector3 operator*(Quaternion q, Vector3 v) { return q.Rotate(v); }
  constexpr Quaternion& operator*=(Quaternion other) { return *this = *this * other; }
  friend constexpr Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
            a.W * b.Y - a.X * b.Z + a.Y * b.W + a.Z * b.X,
            a.W * b.Z + a.X * b.Y - a.Y * b.X + a.Z * b.W,
            a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z};
  }
  friend constexpr bool operator==(Quaternion, Quaternion) = default;
};

}  // namespace Zorvan
