/*
 * Moves a virtual camera from the main camera's place to a spot before an anchor, while it keeps
 * looking at a target. Init has to come first, since the other methods use the camera that it
 * makes. Both moves ask for activation, and OnActivateChanged switches the camera, the player's
 * hold and the culling of avatars together.
 */
#include "app/karaoke/house/InteractableNpcCameraController.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "engine/camera/LookAtAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/Tween.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void InteractableNpcCameraController::Init(Ref<SceneObject> anchor, Ref<SceneObject> target) {
  _anchor = anchor;
  SceneObject* object = SceneObject::Create("virtualCamera", Owner());
  object->SetActive(false);
  _virtualCamera = object->Add<VirtualCamera>();
  object->Add<LookAtAim>();
  _virtualCamera->Lens.FieldOfView = 40;
  ChangeLookAtTarget(target);
}

void InteractableNpcCameraController::ChangeLookAtTarget(Ref<SceneObject> newTarget) {
  _virtualCamera->LookAt = newTarget;
}

float InteractableNpcCameraController::Distance() {
  const Screen& screen = Screen::Current();
  return 3.9f - static_cast<float>(screen.Width() / screen.Height());
}

Task<> InteractableNpcCameraController::DoInteractAsync(CancelToken token) {
  RequestActivate();
  const SceneObject* eye = MainSystem::Instance()->CharacterCameraManager->MainCamera()->Owner();
  // Starts from the main camera's pose, so that the picture does not jump when this camera takes
  // over.
  _virtualCamera->ForcePose(eye->Position(), eye->Rotation());
  SceneObject* view = _virtualCamera->Owner();
  const Vector3 from = eye->Position();
  const Vector3 to = _anchor->Position() + _anchor->Forward() * Distance();
  co_await Animate(view, from, to, MoveSeconds, [view](Vector3 place) {
    view->SetPosition(place);
  }).Wait(token);
}

Task<> InteractableNpcCameraController::MoveCameraToPositionAsync(CancelToken token) {
  RequestActivate();
  SceneObject* view = _virtualCamera->Owner();
  // This move is in local space: it ends 2.5 along the z axis of this controller's object,
  // whatever the anchor and Distance() say.
  co_await Animate(view, view->LocalPosition(), Vector3{0, 0, 2.5f}, MoveSeconds,
                   [view](Vector3 place) { view->SetLocalPosition(place); })
      .Wait(token);
}

void InteractableNpcCameraController::OnActivateChanged(bool isActivate) {
  // The hold lasts as long as it is kept here; an empty one in its place gives it up.
  _standing = isActivate ? PlayerHold::Take() : PlayerHold();
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  _virtualCamera->SetActive(isActivate);
  SetCullingAllAvatar(isActivate);
}

}  // namespace Zorvan
