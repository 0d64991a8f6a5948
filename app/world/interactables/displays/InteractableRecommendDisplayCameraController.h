#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"
#include "engine/assets/Element.h"
#include "engine/camera/VirtualCamera.h"

namespace Zorvan {

// The view of somebody who browses a recommend display: the board alone, from the front.
class InteractableRecommendDisplayCameraController : public CustomViewCameraController {
 public:
  Task<> DoInteractAsync(CancelToken token);
  void StopInteract() { RequestDeactivate(); }
  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override {
    co_return;
  }

 protected:
  void OnActivateChanged(bool isActivate) override;

 private:
  // In the middle of the board's face, looking out of it.
  ELEMENT(SceneObject, _recommendDisplayFlame);
  ELEMENT(VirtualCamera, _virtualCamera);
};

}  // namespace Zorvan
