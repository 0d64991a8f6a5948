/*
 * Packs an avatar's pose into whole degrees of freedom for the wire and blends two such poses.
 */
#include "app/realtime/avatars/NetworkTransform.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

// A hair below 0 is rounded to 360.
float Wrapped(float degrees) {
  // So 359.9995 becomes 0 and the angle stays below 360.
  return degrees >= 359.999f ? 0 : degrees;
}

// Whoever turns past north goes on to the same side.
float Turned(float from, float to, float share) {
  // The remainder lies between -180 and 180. From 350 to 10 it is 20, so half the way is 360 and
  // not 180.
  return from + std::remainder(to - from, 360.f) * share;
}

}  // namespace

NetworkTransform NetworkTransform::Of(Vector3 position, Quaternion rotation, std::int32_t speed) {
  const Vector3 degrees = rotation.ToEuler();
  return {position, {Wrapped(degrees.X), Wrapped(degrees.Y), Wrapped(degrees.Z)}, speed};
}

NetworkTransform NetworkTransform::Between(const NetworkTransform& from, const NetworkTransform& to,
                                           float fraction) {
  const float share = std::clamp(fraction, 0.f, 1.f);
  // Taken in double, as the difference of two 32-bit speeds may not fit an int. Halfway from 2 to
  // 3 gives 2.5, sent as 2.
  const double speed = from.Speed + (static_cast<double>(to.Speed) - from.Speed) * share;
  return {
      from.Position + (to.Position - from.Position) * share,
      {Turned(from.Rotation.X, to.Rotation.X, share), Turned(from.Rotation.Y, to.Rotation.Y, share),
       Turned(from.Rotation.Z, to.Rotation.Z, share)},
      static_cast<std::int32_t>(std::nearbyint(speed))};
}

}  // namespace Zorvan
