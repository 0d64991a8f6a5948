/*
 * Holds four floats, such as a matrix column or row, or a Vector3 with a w added for multiplying
 * by a Matrix4.
 */
#pragma once

#include "engine/math/Vector3.h"

namespace Zorvan {

struct Vector4 {
  float X = 0, Y = 0, Z = 0, W = 0;

  static constexpr Vector4 From(Vector3 v, float w) { return {v.X, v.Y, v.Z, w}; }
  // W is dropped, not divided by; ProjectPoint does that itself.
  constexpr Vector3 Xyz() const { return {X, Y, Z}; }
  // Anything but 0, 1 and 2 means W.
  constexpr float& operator[](int i) { return i == 0 ? X : i == 1 ? Y : i == 2 ? Z : W; }
  constexpr float operator[](int i) const { return i == 0 ? X : i == 1 ? Y : i == 2 ? Z : W; }

  static constexpr float Dot(Vector4 a, Vector4 b) {
    return a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
  }
  static constexpr Vector4 Lerp(Vector4 a, Vector4 b, float t) { return a + (b - a) * t; }

  friend constexpr Vector4 operator+(Vector4 a, Vector4 b) {
    return {a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W};
  }
  friend constexpr Vector4 operator-(Vector4 a, Vector4 b) {
    return {a.X - b.X, a.Y - b.Y, a.Z - b.Z, a.W - b.W};
  }
  friend constexpr Vector4 operator*(Vector4 a, float s) {
    return {a.X * s, a.Y * s, a.Z * s, a.W * s};
  }
  // Takes one division and four products, so the last bit can differ from dividing each part.
  friend constexpr Vector4 operator/(Vector4 a, float s) { return a * (1 / s); }
  friend constexpr bool operator==(Vector4, Vector4) = default;
};

}  // namespace Zorvan
