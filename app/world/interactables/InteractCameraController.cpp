/*
 * Flies a view from where the main camera stands to the front of a thing, and ties the side
 * effects to the view's activation: while it is active the player is held, avatars are culled and
 * the UI is hidden. OnActivateChanged handles both directions, so whatever ends the view has to
 * pass through it.
 */
#include "app/world/interactables/InteractCameraController.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/Tween.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr double FlightSeconds = 0.5;

}  // namespace

Task<> InteractCameraController::FlyAsync(const SceneObject& face, float distance,
                                          CancelToken token) {
  // Read before the request, which may put another view on the main camera.
  const Vector3 from = Camera::Main()->Owner()->Position();
  const Quaternion fromRotation = Camera::Main()->Owner()->Rotation();
  RequestActivate();
  // Worked out once, so a face that moves during the flight is not followed.
  const Vector3 to = face.Position() + face.Forward() * distance;
  // The half turn makes the camera look back at the face instead of along its gaze.
  const Quaternion facing = face.Rotation() * Quaternion::FromEuler({0, 180, 0});
  // Copies the poses, because the animation calls it after this method has returned.
  const auto fly = [=, this](float way) {
    _virtualCamera->Owner()->SetPositionAndRotation(from + (to - from) * way,
                                                    Quaternion::Slerp(fromRotation, facing, way));
  };
  // Starts the virtual camera on the old pose, so that the picture does not jump before the
  // animation's first step.
  fly(0);
  return Animate(this, FlightSeconds, fly).Wait(token);
}

void InteractCameraController::OnActivateChanged(bool isActivate) {
  // Assigning an empty hold replaces the taken one and so lets the player go.
  _standing = isActivate ? PlayerHold::Take() : PlayerHold();
  // It may have gone with the thing.
  if (_virtualCamera) {
    SetVirtualCameraEnable(*_virtualCamera, isActivate);
    _virtualCamera->SetActive(isActivate);
  }
  SetCullingAllAvatar(isActivate);
  GlobalUIManager::Current().SetUIVisible(!isActivate);
}

void InteractCameraController::OnDestroyed() {
  if (IsActivated() && MainSystem::IsInstance() && Manager) {
    RequestDeactivate();
    // The manager no longer reaches a view that is being destroyed.
    SetActivate(false);
  }
  if (Manager) Manager->UnregisterCustomCamera(this);
  CustomViewCameraController::OnDestroyed();
}

}  // namespace Zorvan
