#pragma once

#include "engine/math/Vector3.h"

namespace Zorvan::AquariumUtils {

// From the ball's middle; an edge convergence of 1 puts all on its surface.
Vector3 GetRandomPointInSphere(float radius, float edgeConvergence);
// Keeps the direction from the centre, and maps the distance from 0…radMax to tRadMin…tRadMax.
Vector3 RemapSpherePoint(Vector3 center, Vector3 point, float radMax, float tRadMin, float tRadMax);

}  // namespace Zorvan::AquariumUtils
