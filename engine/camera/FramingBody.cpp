/*
 * Moves the camera, but does not turn it, until the followed point lies at the chosen spot.
 */
#include "engine/camera/FramingBody.h"

#include <cmath>

#include "engine/math/Math.h"

namespace Zorvan {

void FramingBody::Apply(CameraShot& shot) {
  if (!shot.Follow) return;
  const Vector3 target =
      shot.Follow->Position() + shot.Follow->TransformDirection(TrackedObjectOffset);
  // The picture's height at that distance: 60 degrees and 3 metres give about 3.46.
  const float height = 2 * CameraDistance * std::tan(shot.Lens.FieldOfView / 2 * Math::ToRadians);
  const Vector3 inView{(ScreenX - 0.5f) * height * shot.Aspect, (0.5f - ScreenY) * height,
                       CameraDistance};
  shot.Position =
      Vector3::Lerp(shot.Position, target - shot.Rotation * inView, shot.CatchUp(DampSeconds));
}

}  // namespace Zorvan
