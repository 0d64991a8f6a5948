/*
 * Drives a close-up camera that looks at one object with a CameraLookAtObject. SetLookAtTarget
 * frames it by its settings and its box, and OnEndOfUpdate then lets touches move the view within
 * limits. The blend time belongs to the camera brain, which other cameras use as well, so OnCreate
 * remembers it and OnDestroyed puts it back.
 */
#include "app/events/riddle/host/LookAtObjectCameraController.h"

#include <algorithm>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraOffsetStage.h"
#include "engine/camera/FollowZoom.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

// For this long after a target is set, touches do not move the view.
constexpr float SecondsAtRest = 1;
// Of the way to the target.
constexpr float NearestShare = 0.75f;

// So wide a picture shows all of the thing, also on a screen that lies.
float SpanOf(const CameraLookAtObject& target, float blankSpace, float aspect) {
  const auto* box = target.GetInChildren<BoxCollider>(true);
  // Without a box the thing counts as one unit wide.
  if (!box) return 2 * (1 + blankSpace);
  const Vector3 size = Vector3::Scale(box->Size, target.Owner()->LocalScale());
  // The aspect turns the height into a width. With a blank space of 0.5 and an aspect of 2, a box
  // 3 wide and 2 high gives max(7, 4) = 7; at 5 high it gives max(7, 10) = 10.
  return std::max(2 * (size.X + blankSpace), size.Y * aspect);
}

}  // namespace

LookAtObjectCameraController* LookAtObjectCameraController::Create(SceneObject* parent) {
  return CreateBelow<LookAtObjectCameraController>(SceneObject::Create("closeUpRig", parent),
                                                   "lookAtObjectCamera");
}

void LookAtObjectCameraController::OnCreate() {
  CloseUpCameraController::OnCreate();
  _usualTransition = MainSystem::Instance()->CharacterCameraManager->CameraBrain()->BlendSeconds;
}

// None also when the object looked at has no CameraLookAtObject; it is then neither framed nor
// moved by touch.
CameraLookAtObject* LookAtObjectCameraController::Target() const {
  return _virtualCamera->LookAt ? _virtualCamera->LookAt->Get<CameraLookAtObject>() : nullptr;
}

void LookAtObjectCameraController::SetLookAtTarget(SceneObject* lookAt) {
  ResetOffset();
  _seconds = 0;
  _virtualCamera->LookAt = lookAt;
  const CameraLookAtObject* target = Target();
  if (!target) return;
  const float aspect = Manager->MainCamera()->Aspect();
  LookFrom(target->povCameraTarget, target->distanceToCamera,
           SpanOf(*target, static_cast<float>(*_blankSpace), aspect));
  // At a distance of 4 the view can go forward by 3, so it stops short of the target.
  _maxOffsetZ = target->distanceToCamera * NearestShare;
}

// Setting the same target again computes the framing for the present aspect, but also resets the
// offset and the time at rest.
void LookAtObjectCameraController::Refresh() {
  SetLookAtTarget(_virtualCamera->LookAt.Get());
}

void LookAtObjectCameraController::SetMaxFieldOfView(float degrees) {
  _followZoom->MaxFOV = degrees;
}

void LookAtObjectCameraController::SetTransitionDuration(float seconds) {
  const auto& manager = MainSystem::Instance()->CharacterCameraManager;
  if (const auto brain = manager->CameraBrain()) brain->BlendSeconds = seconds;
}

void LookAtObjectCameraController::OnEndOfUpdate() {
  const CameraLookAtObject* target = Target();
  if (!IsActivated() || !target) return;
  _seconds += static_cast<float>(App::Current().Time().Delta());
  // The time runs on while Interactable is false, so no new rest begins when it becomes true.
  if (_seconds < SecondsAtRest || !Interactable) return;
  MoveByTouch();
  float& forward = _cameraOffset->Offset.Z;
  // Touch may have moved the view past either end; 0 is the starting point, behind which it can't
  // go.
  forward = std::clamp(forward, 0.f, _maxOffsetZ);
  KeepWithin(target->povCameraConfineVolume.Get());
}

void LookAtObjectCameraController::OnDestroyed() {
  // The main system or its camera manager may be gone before this object, and then there is
  // nothing to restore.
  if (MainSystem* system = MainSystem::Instance(); system && system->CharacterCameraManager) {
    SetActivate(false);
    SetTransitionDuration(_usualTransition);
    system->CharacterCameraManager->UnregisterCustomCamera(this);
  }
  CloseUpCameraController::OnDestroyed();
}

}  // namespace Zorvan
