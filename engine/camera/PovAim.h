#pragma once

// Aims by two angles, as a head does.
//
//   PovAim* aim = view->Owner()->Add<PovAim>();
//   aim->Turn(degreesRight, degreesDown);
//   aim->Recenter();

#include "engine/camera/CameraStage.h"

namespace Zorvan {

class PovAim : public CameraStage {
 public:
  // Degrees to the right and downwards, in the space of the camera's parent.
  float Horizontal = 0, Vertical = 0;
  float MinVertical = -70, MaxVertical = 70;

  void Turn(float right, float down);
  // Looks where the followed object faces; straight ahead without one.
  void Recenter();

  Step RunsAt() const override { return Step::Turn; }
  void Apply(CameraShot& shot) override;
  void Adopt(const CameraShot& shot) override;

 private:
  Quaternion ParentRotation() const;
  void Face(Vector3 direction);
};

}  // namespace Zorvan
