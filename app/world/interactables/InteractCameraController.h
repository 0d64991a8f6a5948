#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"
#include "app/core/input/PlayerHold.h"
#include "engine/assets/Element.h"
#include "engine/camera/VirtualCamera.h"

namespace Zorvan {

// The view of somebody who uses a thing: the thing alone, from the front, without avatars and
// controls. Whatever ends it, both come back. The player, who sees nothing of it, stands still.
class InteractCameraController : public CustomViewCameraController {
 public:
  void StopInteract() {
    if (IsActivated()) RequestDeactivate();
  }
  Task<> SetCharacterAsync(Ref<CharacterBase>, CharacterCameraOptions) override { co_return; }

 protected:
  // From where the player looks now to so many metres in front of `face`.
  Task<> FlyAsync(const SceneObject& face, float distance, CancelToken token);
  void OnActivateChanged(bool isActivate) override;
  void OnDestroyed() override;

 private:
  ELEMENT(VirtualCamera, _virtualCamera);
  PlayerHold _standing;
};

}  // namespace Zorvan
