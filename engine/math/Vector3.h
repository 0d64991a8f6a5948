/*
 * Does arithmetic on three floats that serve as points, directions and scales alike. Operations
 * take and return copies; the compound assignments, the writable operator[] and SmoothDamp's
 * velocity change things in place. Normalized and Project answer a vector of next to no length
 * with zero, while operator/ divides by whatever it is given.
 */
#pragma once

#include <cmath>

namespace Zorvan {

// Left-handed, y up, z forward.
struct Vector3 {
  float X = 0, Y = 0, Z = 0;

  static constexpr Vector3 Zero() { return {}; }
  static constexpr Vector3 One() { return {1, 1, 1}; }
  static constexpr Vector3 Up() { return {0, 1, 0}; }
  static constexpr Vector3 Forward() { return {0, 0, 1}; }
  static constexpr Vector3 Right() { return {1, 0, 0}; }
  static constexpr Vector3 Down() { return {0, -1, 0}; }
  static constexpr Vector3 Back() { return {0, 0, -1}; }
  static constexpr Vector3 Left() { return {-1, 0, 0}; }

  // Anything but 0 and 1 means Z, so a loop must keep to 0, 1 and 2.
  constexpr float& operator[](int axis) { return axis == 0 ? X : axis == 1 ? Y : Z; }
  constexpr float operator[](int axis) const { return axis == 0 ? X : axis == 1 ? Y : Z; }
  constexpr Vector3 WithX(float x) const { return {x, Y, Z}; }
  constexpr Vector3 WithY(float y) const { return {X, y, Z}; }
  constexpr Vector3 WithZ(float z) const { return {X, Y, z}; }
  Vector3 Abs() const { return {std::abs(X), std::abs(Y), std::abs(Z)}; }
  bool IsFinite() const { return std::isfinite(X) && std::isfinite(Y) && std::isfinite(Z); }

  // Spares the square root, so compare it with a squared limit: Project's 1e-20 stands for a
  // length of 1e-10.
  constexpr float SqrLength() const { return Dot(*this, *this); }
  float Length() const { return std::sqrt(Dot(*this, *this)); }
  // A vector of next to no length has no direction and becomes zero.
  Vector3 Normalized() const {
    const float length = Length();
    return length > 0.00001f ? *this / length : Vector3{};
  }
  static constexpr float Dot(Vector3 a, Vector3 b) { return a.X * b.X + a.Y * b.Y + a.Z * b.Z; }
  // Cross(Right(), Up()) is Forward(); swapping the two turns the result round.
  static constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
  }
  static constexpr Vector3 Scale(Vector3 a, Vector3 b) { return {a.X * b.X, a.Y * b.Y, a.Z * b.Z}; }
  static float Distance(Vector3 a, Vector3 b) { return (a - b).Length(); }
  // Goes on beyond both ends.
  static constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
  // Goes axis by axis, so the result may be neither of the two: (1, 5, 0) and (2, 3, 0) give (1,
  // 3, 0).
  static constexpr Vector3 Min(Vector3 a, Vector3 b) {
    return {a.X < b.X ? a.X : b.X, a.Y < b.Y ? a.Y : b.Y, a.Z < b.Z ? a.Z : b.Z};
  }
  // The negated minimum of the negatives: for 1 and 3 that is -(-3) = 3.
  static constexpr Vector3 Max(Vector3 a, Vector3 b) { return -Min(-a, -b); }
  // Less than a hundredth of a millimetre apart; == is exact.
  static constexpr bool Approximately(Vector3 a, Vector3 b) { return (a - b).SqrLength() < 1e-10f; }
  // Degrees; the signed one is positive clockwise, looking down the axis.
  static float Angle(Vector3 a, Vector3 b);
  static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis);
  static Vector3 Project(Vector3 v, Vector3 onto);
  // normal may have any length; one next to zero leaves v as it is.
  static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) { return v - Project(v, normal); }
  // Taking away the part along normal twice turns it round: (1, -1, 0) with an up normal becomes
  // (1, 1, 0).
  static Vector3 Reflect(Vector3 v, Vector3 normal) { return v - Project(v, normal) * 2; }
  static Vector3 ClampLength(Vector3 v, float most);
  static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxStep);
  // velocity carries over from one call to the next, so the caller keeps one for each moving
  // value.
  static Vector3 SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime,
                            float deltaTime);

  constexpr Vector3& operator+=(Vector3 other) { return *this = *this + other; }
  constexpr Vector3& operator-=(Vector3 other) { return *this = *this - other; }
  constexpr Vector3& operator*=(float s) { return *this = *this * s; }
  constexpr Vector3& operator/=(float s) { return *this = *this / s; }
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
  // Compares each axis exactly: 0 equals -0, and NaN equals nothing.
  friend constexpr bool operator==(Vector3, Vector3) = default;
};

}  // namespace Zorvan
