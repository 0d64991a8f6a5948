#include "app/events/expo/tutorial/ExpoTutorialCameraController.h"

#include "engine/camera/FollowBody.h"
#include "engine/camera/LookAtAim.h"
#include "engine/camera/VirtualCamera.h"

namespace Zorvan {

void ExpoTutorialCameraController::OnCreate() {
  SceneObject* object = SceneObject::Create("virtualCamera", Owner());
  _virtualCamera = object->Add<VirtualCamera>();
  _virtualCamera->Lens.FieldOfView = 40;
  // Far enough for the balloon over a head.
  object->Add<FollowBody>()->Offset = {0.6f, 1.4f, 4.1f};
  // What somebody says covers the lower half of the picture.
  object->Add<LookAtAim>()->Offset = {0, 0.5f, 0};
  SetVirtualCameraEnable(*_virtualCamera, false);
}

void ExpoTutorialCameraController::SetTarget(Ref<SceneObject> target) {
  _virtualCamera->Follow = _virtualCamera->LookAt = target;
}

void ExpoTutorialCameraController::OnActivateChanged(bool isActivate) {
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  SetCullingAllAvatar(isActivate);
}

}  // namespace Zorvan
