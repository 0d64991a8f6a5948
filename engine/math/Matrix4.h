#pragma once

#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"

namespace Zorvan {

// A change of space for column vectors: in a * b, b comes first. Stored column by column, as OpenGL
// and glTF want it. The default changes nothing.
struct Matrix4 {
  float M[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static constexpr Matrix4 Identity() { return {}; }
  // Scales, then turns, then moves.
  static Matrix4 TRS(Vector3 position, Quaternion rotation, Vector3 scale = Vector3::One());
  static Matrix4 Translate(Vector3 offset) { return TRS(offset, {}); }
  static Matrix4 Rotate(Quaternion rotation) { return TRS({}, rotation); }
  static Matrix4 Scale(Vector3 scale) { return TRS({}, {}, scale); }
  // From the world to what an eye sees. That space is right-handed: the eye looks down -z.
  static Matrix4 View(Vector3 position, Quaternion rotation);
  // From that space to OpenGL's cube of -1 to 1. The angle is the vertical one, in degrees.
  static Matrix4 Perspective(float fieldOfView, float aspect, float near, float far);
  static Matrix4 Ortho(float left, float right, float bottom, float top, float near, float far);

  constexpr float& operator()(int row, int column) { return M[column * 4 + row]; }
  constexpr float operator()(int row, int column) const { return M[column * 4 + row]; }
  constexpr Vector4 Column(int i) const {
    return {M[i * 4], M[i * 4 + 1], M[i * 4 + 2], M[i * 4 + 3]};
  }
  constexpr Vector4 Row(int i) const { return {M[i], M[4 + i], M[8 + i], M[12 + i]}; }
  constexpr void SetColumn(int i, Vector4 v) {
    for (int row = 0; row < 4; ++row) M[i * 4 + row] = v[row];
  }
  constexpr void SetRow(int i, Vector4 v) {
    for (int column = 0; column < 4; ++column) M[column * 4 + i] = v[column];
  }

  constexpr Vector3 Position() const { return {M[12], M[13], M[14]}; }
  // What TRS was given; a mirroring shows as a negative x scale.
  void Decompose(Vector3& position, Quaternion& rotation, Vector3& scale) const;
  // Negative for what mirrors. Of the upper left 3 × 3.
  float Determinant3() const;
  // All zero where there is none.
  Matrix4 Inverse() const;
  Matrix4 Transposed() const;

  constexpr Vector3 MultiplyVector(Vector3 v) const {
    return {M[0] * v.X + M[4] * v.Y + M[8] * v.Z, M[1] * v.X + M[5] * v.Y + M[9] * v.Z,
            M[2] * v.X + M[6] * v.Y + M[10] * v.Z};
  }
  // Without perspective; ProjectPoint divides by w.
  constexpr Vector3 MultiplyPoint(Vector3 p) const { return MultiplyVector(p) + Position(); }
  Vector3 ProjectPoint(Vector3 p) const;

  friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
  friend Vector4 operator*(const Matrix4& a, Vector4 v);
  friend constexpr bool operator==(const Matrix4&, const Matrix4&) = default;
};

}  // namespace Zorvan
