#pragma once

#include "app/world/interactables/InteractCameraController.h"

namespace Zorvan {

// The view of somebody who browses a recommend display.
class InteractableRecommendDisplayCameraController : public InteractCameraController {
 public:
  Task<> DoInteractAsync(CancelToken token) {
    return FlyAsync(*_recommendDisplayFlame, Distance, token);
  }

 private:
  static constexpr float Distance = 4;

  // In the middle of the board's face, looking out of it.
  ELEMENT(SceneObject, _recommendDisplayFlame);
};

}  // namespace Zorvan
