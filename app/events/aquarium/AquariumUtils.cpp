/*
 * Spreads points in a ball by remapping their distance from its centre.
 */
#include "app/events/aquarium/AquariumUtils.h"

#include "engine/math/Random.h"

namespace Zorvan::AquariumUtils {

Vector3 GetRandomPointInSphere(float radius, float edgeConvergence) {
  return RemapSpherePoint({}, Random::InsideUnitSphere() * radius, radius, radius * edgeConvergence,
                          radius);
}

Vector3 RemapSpherePoint(Vector3 center, Vector3 point, float radMax, float tRadMin,
                         float tRadMax) {
  // Avoids a division by zero in a ball without size.
  if (radMax <= 0) return center;
  const Vector3 way = point - center;
  // With radMax 2 and a target of 1 to 2, a distance of 1 becomes 1.5. Nothing is clamped: 3
  // becomes 2.5.
  return center + way.Normalized() * (tRadMin + (tRadMax - tRadMin) * way.Length() / radMax);
}

}  // namespace Zorvan::AquariumUtils
