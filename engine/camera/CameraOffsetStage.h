#pragma once

// Shifts the view after aiming; the camera's object stays where it was.
//
//   view->Owner()->Add<CameraOffsetStage>()->Offset = {right, up, forward};

#include "engine/camera/CameraStage.h"

namespace Zorvan {

class CameraOffsetStage : public CameraStage {
 public:
  // In the space of the camera.
  Vector3 Offset;

  Step RunsAt() const override { return Step::Correction; }
  void Apply(CameraShot& shot) override;
};

}  // namespace Zorvan
