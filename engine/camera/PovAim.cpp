/*
 * Holds two angles and replaces the shot's rotation with them, on top of the parent's rotation.
 * Turn adds to the angles, while Recenter and Adopt derive them from a direction through Face.
 */
#include "engine/camera/PovAim.h"

#include <algorithm>
#include <cmath>

#include "engine/camera/VirtualCamera.h"
#include "engine/math/Math.h"

namespace Zorvan {

void PovAim::Turn(float right, float down) {
  Horizontal = Math::DeltaAngle(0, Horizontal + right);
  Vertical = std::min(std::max(Vertical + down, MinVertical), MaxVertical);
}

void PovAim::Recenter() {
  const VirtualCamera* camera = Get<VirtualCamera>();
  Face(camera && camera->Follow ? camera->Follow->Forward()
                                : ParentRotation() * Vector3::Forward());
}

void PovAim::Apply(CameraShot& shot) {
  shot.Rotation = ParentRotation() * Quaternion::FromEuler({Vertical, Horizontal, 0});
}

void PovAim::Adopt(const CameraShot& shot) {
  Face(shot.Rotation * Vector3::Forward());
}

Quaternion PovAim::ParentRotation() const {
  return Owner()->Parent() ? Owner()->Parent()->Rotation() : Quaternion();
}

void PovAim::Face(Vector3 direction) {
  // Apply puts the parent's rotation in front again, so the angles must be free of it.
  const Vector3 local = ParentRotation().Inverse() * direction;
  const float level = local.WithY(0).Length();
  // Straight up or down tells no heading.
  if (level > 0.1f) Horizontal = std::atan2(local.X, local.Z) * Math::ToDegrees;
  // Turn adds to what is there, so it starts from 0, and its limits hold here too.
  Vertical = 0;
  Turn(0, std::atan2(-local.Y, level) * Math::ToDegrees);
}

}  // namespace Zorvan
