#pragma once

// Chooses the field of view in which a span at the look-at object fills the picture from side to
// side.
//
//   FollowZoom* zoom = view->Owner()->Add<FollowZoom>();
//   zoom->Width = 2 * paintingWidth;  zoom->MaxFOV = 50;

#include "engine/camera/CameraStage.h"

namespace Zorvan {

class FollowZoom : public CameraStage {
 public:
  float Width = 2;
  float MinFOV = 3, MaxFOV = 60;

  Step RunsAt() const override { return Step::Lens; }
  void Apply(CameraShot& shot) override;
};

}  // namespace Zorvan
