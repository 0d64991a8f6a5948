/*
 * Makes, blends and reads rotations, with degrees outside and radians within. A product applies
 * its right factor first, and FromEuler and ToEuler must agree on the order z, x, y. Since q and
 * -q are the same turn, the blends check the sign of the dot product and Angle drops the sign of
 * W, to go the short way. Rotate and Inverse count on a length of 1.
 */
#include "engine/math/Quaternion.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"

namespace Zorvan {

namespace {

using Math::ToDegrees;
using Math::ToRadians;

float Positive(float degrees) {
  const float turned = std::fmod(degrees, 360.0f);
  // A tiny negative angle left by rounding becomes 0 instead of nearly 360; -90 becomes 270.
  return turned < -0.005729578f ? turned + 360 : turned < 0 ? 0 : turned;
}

}  // namespace

Quaternion Quaternion::FromAxisAngle(Vector3 axis, float degrees) {
  const float half = degrees * ToRadians * 0.5f;
  const Vector3 v = axis.Normalized() * std::sin(half);
  return {v.X, v.Y, v.Z, std::cos(half)};
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
  return FromAxisAngle({0, 1, 0}, degrees.Y) * FromAxisAngle({1, 0, 0}, degrees.X) *
         FromAxisAngle({0, 0, 1}, degrees.Z);
}

Quaternion Quaternion::LookRotation(Vector3 forward, Vector3 up) {
  const Vector3 z = forward.Normalized();
  if (z == Vector3{}) return {};
  Vector3 x = Vector3::Cross(up, z).Normalized();
  // Looking straight along up leaves no sideways axis, so the least turn from forward stands in.
  if (x == Vector3{}) return FromToRotation(Vector3::Forward(), z);
  const Vector3 y = Vector3::Cross(z, x);
  const float trace = x.X + y.Y + z.Z;
  // In each of the four cases s is four times the component set to s / 4, chosen to be large
  // enough to divide by. For a half turn about y, the diagonal is -1, 1, -1: the trace is -1, y.Y
  // is largest, s = 4, and the result is Y = 1, W = 0.
  if (trace > 0) {
    const float s = std::sqrt(trace + 1) * 2;
    return {(y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4};
  }
  if (x.X > y.Y && x.X > z.Z) {
    const float s = std::sqrt(1 + x.X - y.Y - z.Z) * 2;
    return {s / 4, (y.X + x.Y) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s};
  }
  if (y.Y > z.Z) {
    const float s = std::sqrt(1 + y.Y - x.X - z.Z) * 2;
    return {(y.X + x.Y) / s, s / 4, (z.Y + y.Z) / s, (z.X - x.Z) / s};
  }
  const float s = std::sqrt(1 + z.Z - x.X - y.Y) * 2;
  return {(z.X + x.Z) / s, (z.Y + y.Z) / s, s / 4, (x.Y - y.X) / s};
}

Quaternion Quaternion::Slerp(Quaternion a, Quaternion b, float t) {
  t = std::clamp(t, 0.0f, 1.0f);
  float dot = Dot(a, b);
  if (dot < 0) {
    b = {-b.X, -b.Y, -b.Z, -b.W};
    dot = -dot;
  }
  float from = 1 - t, to = t;
  // For nearly equal rotations the sine is too small to divide by, and plain weights differ
  // little.
  if (dot < 0.9995f) {
    const float angle = std::acos(dot);
    from = std::sin((1 - t) * angle) / std::sin(angle);
    to = std::sin(t * angle) / std::sin(angle);
  }
  const Quaternion q{a.X * from + b.X * to, a.Y * from + b.Y * to, a.Z * from + b.Z * to,
                     a.W * from + b.W * to};
  const float length = std::sqrt(Dot(q, q));
  return {q.X / length, q.Y / length, q.Z / length, q.W / length};
}

Quaternion Quaternion::Lerp(Quaternion a, Quaternion b, float t) {
  t = Math::Clamp01(t);
  const float from = 1 - t, to = Dot(a, b) < 0 ? -t : t;
  return Quaternion{a.X * from + b.X * to, a.Y * from + b.Y * to, a.Z * from + b.Z * to,
                    a.W * from + b.W * to}
      .Normalized();
}

Quaternion Quaternion::FromToRotation(Vector3 from, Vector3 to) {
  from = from.Normalized();
  to = to.Normalized();
  const float dot = Vector3::Dot(from, to);
  // Opposite directions leave both the cross product and 1 + dot near 0, so an axis at right
  // angles to from is picked instead.
  if (dot < -0.999999f) {
    const Vector3 other = std::abs(from.Y) < 0.9f ? Vector3::Up() : Vector3::Right();
    return FromAxisAngle(Vector3::ProjectOnPlane(other, from), 180);
  }
  const Vector3 axis = Vector3::Cross(from, to);
  // The sine of an angle and 1 plus its cosine are in the ratio of the half angle's sine and
  // cosine, so normalizing is enough.
  return Quaternion{axis.X, axis.Y, axis.Z, 1 + dot}.Normalized();
}

Quaternion Quaternion::RotateTowards(Quaternion from, Quaternion to, float maxDegrees) {
  const float angle = Angle(from, to);
  // With 90 degrees between them and 30 allowed, t is 1/3; an angle of 0 must not reach the
  // division.
  return angle <= maxDegrees || angle == 0 ? to : Slerp(from, to, maxDegrees / angle);
}

float Quaternion::Angle(Quaternion a, Quaternion b) {
  const Quaternion between = a.Inverse() * b;
  const float sine = Vector3{between.X, between.Y, between.Z}.Length();
  // atan2 stays accurate for small angles, where acos of W would not.
  return 2 * std::atan2(sine, std::abs(between.W)) * ToDegrees;
}

Quaternion Quaternion::Normalized() const {
  const float length = std::sqrt(Dot(*this, *this));
  // Written as a negation so that a NaN length ends here too.
  if (!(length > 1e-10f) || std::isinf(length)) return {};
  return {X / length, Y / length, Z / length, W / length};
}

Vector3 Quaternion::ToEuler() const {
  // Rounding can carry the sine just beyond 1.
  const float sine = std::clamp(2 * (W * X - Y * Z), -1.0f, 1.0f);
  if (std::abs(sine) > 0.9999999f) {
    // Straight up or down, the other two turns are one; it goes into y.
    const float turn = 2 * std::atan2(Y, W);
    return {Positive(std::copysign(90.0f, sine)), Positive(turn * ToDegrees), 0};
  }
  return {Positive(std::asin(sine) * ToDegrees),
          Positive(std::atan2(2 * (W * Y + X * Z), 1 - 2 * (X * X + Y * Y)) * ToDegrees),
          Positive(std::atan2(2 * (W * Z + X * Y), 1 - 2 * (X * X + Z * Z)) * ToDegrees)};
}

Vector3 Quaternion::Rotate(Vector3 v) const {
  const Vector3 u{X, Y, Z};
  const Vector3 t = Vector3::Cross(u, v) * 2.0f;
  return v + t * W + Vector3::Cross(u, t);
}

}  // namespace Zorvan
