/*
 * Value arithmetic on pairs of floats: the plain operators return new vectors, and the compound
 * ones, Distance and Lerp are built on them, so a change to a plain operator reaches those too.
 */
#pragma once

#include <cmath>

namespace Zorvan {

struct Vector2 {
  float X = 0;
  float Y = 0;

  // Compares exactly, so values that differ only by rounding are unequal.
  bool operator==(const Vector2&) const = default;
  Vector2 operator+(Vector2 other) const { return {X + other.X, Y + other.Y}; }
  Vector2 operator-(Vector2 other) const { return {X - other.X, Y - other.Y}; }
  Vector2 operator-() const { return {-X, -Y}; }
  Vector2 operator*(float factor) const { return {X * factor, Y * factor}; }
  Vector2 operator*(Vector2 other) const { return {X * other.X, Y * other.Y}; }
  Vector2 operator/(float divisor) const { return {X / divisor, Y / divisor}; }
  Vector2& operator+=(Vector2 other) { return *this = *this + other; }
  Vector2& operator*=(float factor) { return *this = *this * factor; }
  Vector2& operator-=(Vector2 other) { return *this = *this - other; }

  float Length() const { return std::hypot(X, Y); }
  // Spares the root where lengths are only compared: (3, 4) gives 25, Length gives 5.
  float SqrLength() const { return X * X + Y * Y; }
  // A vector of next to no length has no direction and becomes zero.
  Vector2 Normalized() const { return Length() > 0.00001f ? *this / Length() : Vector2{}; }
  static float Dot(Vector2 a, Vector2 b) { return a.X * b.X + a.Y * b.Y; }
  static float Distance(Vector2 a, Vector2 b) { return (a - b).Length(); }
  // t isn't clamped: from (0, 0) to (10, 0), 1.5 gives (15, 0).
  static Vector2 Lerp(Vector2 from, Vector2 to, float t) { return from + (to - from) * t; }
};

}  // namespace Zorvan
