#pragma once

// Keeps the camera's own rotation and places it so that the followed object is at a chosen spot of
// the picture.
//
//   FramingBody* framing = view->Owner()->Add<FramingBody>();
//   framing->CameraDistance = 2;  framing->ScreenY = 0.4f;

#include "engine/camera/CameraStage.h"

namespace Zorvan {

class FramingBody : public CameraStage {
 public:
  // In the space of the followed object.
  Vector3 TrackedObjectOffset;
  // Shares of the picture, from its left and its top.
  float ScreenX = 0.5f, ScreenY = 0.5f;
  float CameraDistance = 3;
  float DampSeconds = 0;

  Step RunsAt() const override { return Step::Body; }
  void Apply(CameraShot& shot) override;
};

}  // namespace Zorvan
