#pragma once

// One step from a virtual camera's targets to its view: a component on the camera's object.
//
//   FramingBody* framing = selfieCamera->Get<FramingBody>();
//   framing->CameraDistance = 2;

#include "engine/camera/CameraState.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

struct CameraShot : CameraState {
  SceneObject* Follow = nullptr;
  SceneObject* LookAt = nullptr;
  float Aspect = 1;
  float Seconds = 0;
  // Nothing leads up to this frame, so nothing lags.
  bool IsCut = false;

  // The share of its way that something covers in this frame which needs about so long for all.
  float CatchUp(float dampSeconds) const;
};

class CameraStage : public Component {
 public:
  // The order in which stages run. What the last two do stays off the camera's object.
  enum class Step { Turn, Body, Aim, Correction, Lens };

  virtual Step RunsAt() const = 0;
  virtual void Apply(CameraShot& shot) = 0;
  // Takes over what it can of a pose that was forced on the camera.
  virtual void Adopt(const CameraShot& shot) {}
};

}  // namespace Zorvan
