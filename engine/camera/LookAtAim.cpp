/*
 * Eases the rotation towards a point at the look-at object.
 */
#include "engine/camera/LookAtAim.h"

namespace Zorvan {

void LookAtAim::Apply(CameraShot& shot) {
  if (!shot.LookAt) return;
  const Vector3 way =
      shot.LookAt->Position() + shot.LookAt->TransformDirection(Offset) - shot.Position;
  // On the point itself there is no direction to turn to.
  if (way.Normalized() == Vector3{}) return;
  shot.Rotation =
      Quaternion::Slerp(shot.Rotation, Quaternion::LookRotation(way), shot.CatchUp(DampSeconds));
}

}  // namespace Zorvan
