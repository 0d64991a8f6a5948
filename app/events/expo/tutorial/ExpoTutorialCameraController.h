#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"

namespace Zorvan {

// Looks at the professor or at the stamp, with no avatars in the picture.
class ExpoTutorialCameraController : public CustomViewCameraController {
 public:
  // From in front of it.
  void SetTarget(Ref<SceneObject> target);

  Task<> SetCharacterAsync(Ref<CharacterBase>, CharacterCameraOptions) override { co_return; }

 protected:
  void OnCreate() override;
  void OnActivateChanged(bool isActivate) override;

 private:
  Ref<VirtualCamera> _virtualCamera;
};

}  // namespace Zorvan
