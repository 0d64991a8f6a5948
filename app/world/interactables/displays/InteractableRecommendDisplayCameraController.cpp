/*
 * Flies a virtual camera from the main camera's place to a point in front of the board, turned
 * towards it. While the view is active, the avatars are culled and the app's own interface is
 * hidden; both are undone when it ends.
 */
#include "app/world/interactables/displays/InteractableRecommendDisplayCameraController.h"

#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/Tween.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr float Distance = 4;
constexpr double FlightSeconds = 0.5;

}  // namespace

Task<> InteractableRecommendDisplayCameraController::DoInteractAsync(CancelToken token) {
  // Read before the activation, which may already move the main camera.
  const Vector3 from = Camera::Main()->Owner()->Position();
  const Quaternion fromRotation = Camera::Main()->Owner()->Rotation();
  RequestActivate();
  const Vector3 to =
      _recommendDisplayFlame->Position() + _recommendDisplayFlame->Forward() * Distance;
  // The frame looks out of the board, so the camera needs half a turn to look at it.
  const Quaternion facing = _recommendDisplayFlame->Rotation() * Quaternion::FromEuler({0, 180, 0});
  const auto fly = [=, this](float way) {
    _virtualCamera->Owner()->SetPositionAndRotation(from + (to - from) * way,
                                                    Quaternion::Slerp(fromRotation, facing, way));
  };
  // Puts the camera at the start before the first step of the animation.
  fly(0);
  return Animate(this, FlightSeconds, fly).Wait(token);
}

void InteractableRecommendDisplayCameraController::OnActivateChanged(bool isActivate) {
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  _virtualCamera->SetActive(isActivate);
  SetCullingAllAvatar(isActivate);
  GlobalUIManager::Current().SetUIVisible(!isActivate);
}

}  // namespace Zorvan
