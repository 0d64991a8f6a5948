#pragma once

// Turns the camera to the look-at object.
//
//   view->LookAt = singer;
//   view->Owner()->Add<LookAtAim>()->Offset = {0, 1.2f, 0};

#include "engine/camera/CameraStage.h"

namespace Zorvan {

class LookAtAim : public CameraStage {
 public:
  // In the space of the look-at object.
  Vector3 Offset;
  float DampSeconds = 0;

  Step RunsAt() const override { return Step::Aim; }
  void Apply(CameraShot& shot) override;
};

}  // namespace Zorvan
