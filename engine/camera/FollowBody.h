#pragma once

// Keeps the camera at an offset from the followed object.
//
//   view->Follow = avatar;
//   view->Owner()->Add<FollowBody>()->Offset = {0, 1.4f, 0};

#include "engine/camera/CameraStage.h"

namespace Zorvan {

class FollowBody : public CameraStage {
 public:
  Vector3 Offset;
  // Else the offset counts along the axes of the world.
  bool TurnsWithTarget = true;
  float DampSeconds = 0;

  Step RunsAt() const override { return Step::Body; }
  void Apply(CameraShot& shot) override;
};

}  // namespace Zorvan
