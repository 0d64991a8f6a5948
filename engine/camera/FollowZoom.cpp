/*
 * Sets the field of view from the distance to the look-at object, within two limits.
 */
#include "engine/camera/FollowZoom.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"

namespace Zorvan {

void FollowZoom::Apply(CameraShot& shot) {
  if (!shot.LookAt) return;
  const float distance = Vector3::Distance(shot.Position, shot.LookAt->Position());
  // Width 2, aspect 2 and distance 1 give about 53 degrees.
  const float filling = 2 * std::atan2(Width / shot.Aspect / 2, distance) * Math::ToDegrees;
  shot.Lens.FieldOfView = std::min(std::max(filling, MinFOV), MaxFOV);
}

}  // namespace Zorvan
