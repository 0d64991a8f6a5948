/*
 * Hands one thing's tuned tilt, field of view and transition time to the close-up camera, and does
 * nothing while no such camera exists. Show must come after the target is set, as a limit on the
 * field of view lasts only until the next target.
 */
#include "app/events/riddle/host/RiddleRoomItemPovCameraSetting.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/events/riddle/host/LookAtObjectCameraController.h"
#include "engine/math/Quaternion.h"
#include "engine/window/Screen.h"

namespace Zorvan {

LookAtObjectCameraController* RiddleRoomItemPovCameraSetting::CloseUp() {
  return MainSystem::Instance()
      ->CharacterCameraManager->FirstOrDefaultCustomCamera<LookAtObjectCameraController>()
      .Get();
}

void RiddleRoomItemPovCameraSetting::PrepareShow() {
  if (auto* camera = CloseUp()) {
    // Set even when _rotate is zero, which clears the tilt left by an earlier thing.
    camera->Rig()->SetLocalRotation(Quaternion::FromEuler(_rotate));
  }
}

void RiddleRoomItemPovCameraSetting::Show() {
  auto* camera = CloseUp();
  if (camera && _cameraTransitionDuration >= 0) {
    camera->SetTransitionDuration(_cameraTransitionDuration);
  }
  SetPovZoom();
}

void RiddleRoomItemPovCameraSetting::SetPovZoom() {
  const float widest = Screen::Current().IsLandscape() ? _povLandscapeMax : _povMax;
  auto* camera = CloseUp();
  if (camera && widest >= 0) camera->SetMaxFieldOfView(widest);
}

}  // namespace Zorvan
