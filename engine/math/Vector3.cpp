/*
 * Works out angles, projections and limited or damped steps, with guards where a length of zero
 * would be a divisor.
 */
#include "engine/math/Vector3.h"

#include "engine/math/Math.h"

namespace Zorvan {

float Vector3::Angle(Vector3 a, Vector3 b) {
  // atan2 needs no unit vectors and stays accurate near 0 and 180 degrees, where acos does not.
  return std::atan2(Cross(a, b).Length(), Dot(a, b)) * Math::ToDegrees;
}

float Vector3::SignedAngle(Vector3 from, Vector3 to, Vector3 axis) {
  return Angle(from, to) * Math::Sign(Dot(axis, Cross(from, to)));
}

Vector3 Vector3::Project(Vector3 v, Vector3 onto) {
  const float square = onto.SqrLength();
  // onto may have any length, as dividing by its square cancels it out.
  return square < 1e-20f ? Vector3{} : onto * (Dot(v, onto) / square);
}

Vector3 Vector3::ClampLength(Vector3 v, float most) {
  const float length = v.Length();
  return length > most && length > 0 ? v * (most / length) : v;
}

Vector3 Vector3::MoveTowards(Vector3 from, Vector3 to, float maxStep) {
  const float distance = Distance(from, to);
  // The test for 0 matters for a negative maxStep, which otherwise moves away from the target.
  return distance <= maxStep || distance == 0 ? to : from + (to - from) * (maxStep / distance);
}

Vector3 Vector3::SmoothDamp(Vector3 from, Vector3 to, Vector3& velocity, float smoothTime,
                            float deltaTime) {
  for (int i = 0; i < 3; ++i) {
    from[i] = Math::SmoothDamp(from[i], to[i], velocity[i], smoothTime, deltaTime);
  }
  return from;
}

}  // namespace Zorvan
