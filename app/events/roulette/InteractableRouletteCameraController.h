#pragma once

#include "app/world/interactables/InteractCameraController.h"

namespace Zorvan {

// The view of somebody who spins a roulette.
class InteractableRouletteCameraController : public InteractCameraController {
 public:
  Task<> DoInteractAsync(CancelToken token) { return FlyAsync(*_roulette, Distance, token); }

 private:
  static constexpr float Distance = 2;

  ELEMENT(SceneObject, _roulette);
};

}  // namespace Zorvan
