/*
 * Eases the shot towards the followed object plus an offset, and leaves it alone when nothing is
 * followed.
 */
#include "engine/camera/FollowBody.h"

namespace Zorvan {

void FollowBody::Apply(CameraShot& shot) {
  if (!shot.Follow) return;
  const Vector3 offset = TurnsWithTarget ? shot.Follow->TransformDirection(Offset) : Offset;
  shot.Position =
      Vector3::Lerp(shot.Position, shot.Follow->Position() + offset, shot.CatchUp(DampSeconds));
}

}  // namespace Zorvan
