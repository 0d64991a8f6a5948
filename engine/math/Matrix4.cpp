/*
 * Builds, combines, inverts and takes apart 4 × 4 transforms. TRS is the base of the simple ones:
 * View and Ortho reach it too, while Perspective fills in its own numbers. Products act from right
 * to left, so the factor nearest the vector comes first. Inverse and ProjectPoint take the bottom
 * row into account and so work on projections, whereas Decompose and Determinant3 look at the
 * upper three rows.
 */
#include "engine/math/Matrix4.h"

#include <cstring>
#include <initializer_list>

#include "engine/math/Math.h"

namespace Zorvan {

Matrix4 Matrix4::TRS(Vector3 p, Quaternion q, Vector3 s) {
  const float xx = 2 * q.X * q.X, yy = 2 * q.Y * q.Y, zz = 2 * q.Z * q.Z;
  const float xy = 2 * q.X * q.Y, xz = 2 * q.X * q.Z, yz = 2 * q.Y * q.Z;
  const float wx = 2 * q.W * q.X, wy = 2 * q.W * q.Y, wz = 2 * q.W * q.Z;
  // Each line is a column: where the turn takes that axis, times the axis's own scale. This holds
  // only for a q of length 1.
  return {{(1 - yy - zz) * s.X, (xy + wz) * s.X, (xz - wy) * s.X, 0,  //
           (xy - wz) * s.Y, (1 - xx - zz) * s.Y, (yz + wx) * s.Y, 0,  //
           (xz + wy) * s.Z, (yz - wx) * s.Z, (1 - xx - yy) * s.Z, 0,  //
           p.X, p.Y, p.Z, 1}};
}

Matrix4 Matrix4::View(Vector3 position, Quaternion rotation) {
  // Undoes the eye's own placement, last step first; then z flips, so a point 5 ahead of the eye
  // lands at z = -5.
  return Scale({1, 1, -1}) * Rotate(rotation.Inverse()) * Translate(-position);
}

Matrix4 Matrix4::Perspective(float fieldOfView, float aspect, float near, float far) {
  const float f = 1 / std::tan(fieldOfView * Math::ToRadians / 2);
  // The -1 puts -z into w for the later division. With near 1 and far 3, z = -1 gives (2 - 3) / 1
  // = -1 and z = -3 gives (6 - 3) / 3 = 1.
  return {{f / aspect, 0, 0, 0,                    //
           0, f, 0, 0,                             //
           0, 0, (far + near) / (near - far), -1,  //
           0, 0, 2 * far * near / (near - far), 0}};
}

Matrix4 Matrix4::Ortho(float left, float right, float bottom, float top, float near, float far) {
  const float width = right - left, height = top - bottom, depth = far - near;
  return TRS({-(right + left) / width, -(top + bottom) / height, -(far + near) / depth}, {},
             {2 / width, 2 / height, -2 / depth});
}

void Matrix4::Decompose(Vector3& position, Quaternion& rotation, Vector3& scale) const {
  position = Position();
  scale = {Column(0).Xyz().Length(), Column(1).Xyz().Length(), Column(2).Xyz().Length()};
  // Lengths are never negative, so a mirroring has to be put back here. The turn is built from
  // columns 1 and 2 alone, so x can carry the sign without disturbing it.
  if (Determinant3() < 0) scale.X = -scale.X;
  const bool isFlat = scale.Y == 0 || scale.Z == 0;
  rotation = isFlat
                 ? Quaternion()
                 : Quaternion::LookRotation(Column(2).Xyz() / scale.Z, Column(1).Xyz() / scale.Y);
}

float Matrix4::Determinant3() const {
  return Vector3::Dot(Vector3::Cross(Column(0).Xyz(), Column(1).Xyz()), Column(2).Xyz());
}

Matrix4 Matrix4::Inverse() const {
  const Vector3 a = Column(0).Xyz(), b = Column(1).Xyz(), c = Column(2).Xyz(), d = Position();
  const float x = M[3], y = M[7], z = M[11], w = M[15];
  Vector3 s = Vector3::Cross(a, b), t = Vector3::Cross(c, d);
  Vector3 u = a * y - b * x, v = c * w - d * z;
  const float determinant = Vector3::Dot(s, v) + Vector3::Dot(t, u);
  // The zero has to be written out, as a bare {} would be the identity.
  if (determinant == 0) return {{0}};
  for (Vector3* part : {&s, &t, &u, &v}) *part /= determinant;
  Matrix4 inverse;
  inverse.SetRow(0, Vector4::From(Vector3::Cross(b, v) + t * y, -Vector3::Dot(b, t)));
  inverse.SetRow(1, Vector4::From(Vector3::Cross(v, a) - t * x, Vector3::Dot(a, t)));
  inverse.SetRow(2, Vector4::From(Vector3::Cross(d, u) + s * w, -Vector3::Dot(d, s)));
  inverse.SetRow(3, Vector4::From(Vector3::Cross(u, c) - s * z, Vector3::Dot(c, s)));
  return inverse;
}

Matrix4 Matrix4::Transposed() const {
  Matrix4 transposed;
  for (int i = 0; i < 4; ++i) transposed.SetRow(i, Column(i));
  return transposed;
}

Vector3 Matrix4::ProjectPoint(Vector3 p) const {
  const Vector4 projected = *this * Vector4::From(p, 1);
  return projected.W == 0 ? Vector3{} : projected.Xyz() / projected.W;
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
  // Every bone of every avatar comes by here each frame: a column is one register.
  using Lanes = float __attribute__((vector_size(16)));
  Lanes columns[4], result[4];
  // Copied, because M is only aligned for floats and a register type wants 16 bytes.
  std::memcpy(columns, a.M, sizeof columns);
  for (int i = 0; i < 4; ++i) {
    const float* by = b.M + i * 4;
    result[i] = columns[0] * by[0] + columns[1] * by[1] + columns[2] * by[2] + columns[3] * by[3];
  }
  Matrix4 product;
  std::memcpy(product.M, result, sizeof result);
  return product;
}

Vector4 operator*(const Matrix4& a, Vector4 v) {
  return a.Column(0) * v.X + a.Column(1) * v.Y + a.Column(2) * v.Z + a.Column(3) * v.W;
}

}  // namespace Zorvan
