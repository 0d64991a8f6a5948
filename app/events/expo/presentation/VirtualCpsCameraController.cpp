/*
 * Keeps a virtual camera under its own object and aims it at tagged targets in the scene. OnCreate
 * builds the camera and collects the targets into _targetDict, which SetTarget and ShowInvitations
 * then go by. A target set before activation decides both where the camera stands and where it
 * looks, a later one only where it looks. The targets' NPCHeadFukidashi objects are hidden from
 * creation until OnDestroyed.
 */
#include "app/events/expo/presentation/VirtualCpsCameraController.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/events/expo/presentation/VirtualCpsCameraTarget.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "engine/camera/FollowBody.h"
#include "engine/camera/LookAtAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr Vector3 CpsEyePlace{0.5f, 1.35f, 4.4f}, CpsAimHeight{0, 0.95f, 0};
constexpr float CpsFieldOfView = 46, CpsAimSeconds = 0.9f;

}  // namespace

VirtualCpsCameraController* VirtualCpsCameraController::Create() {
  return SceneObject::Create("VirtualCpsCamera")->Add<VirtualCpsCameraController>();
}

void VirtualCpsCameraController::OnCreate() {
  SceneObject* eye = SceneObject::Create("virtualCamera", Owner());
  // Stays off until OnActivateChanged, so creating the controller does not yet change the view.
  eye->SetActive(false);
  _virtualCamera = eye->Add<VirtualCamera>();
  _virtualCamera->Lens.FieldOfView = CpsFieldOfView;
  eye->Add<FollowBody>()->Offset = CpsEyePlace;
  auto* aim = eye->Add<LookAtAim>();
  aim->Offset = CpsAimHeight;
  aim->DampSeconds = CpsAimSeconds;
  // Runs once, so a target that joins later is not found. If two share a tag, the one found last
  // replaces the other.
  for (auto* target : App::Current().Scenes().FindAll<VirtualCpsCameraTarget>())
    _targetDict[target->TargetTag] = target->Owner();
  // Nobody invites those who are there already.
  ShowInvitations(false);
}

void VirtualCpsCameraController::OnDestroyed() {
  ShowInvitations(true);
  CustomViewCameraController::OnDestroyed();
}

void VirtualCpsCameraController::ShowInvitations(bool show) {
  for (const auto& [tag, target] : _targetDict) {
    auto* invitation = target ? target->GetInChildren<NPCHeadFukidashi>(true) : nullptr;
    if (invitation) invitation->SetActive(show);
  }
}

Ref<SceneObject> VirtualCpsCameraController::FindTarget(const std::string& targetTag) const {
  const auto target = _targetDict.find(targetTag);
  return target == _targetDict.end() ? nullptr : target->second;
}

void VirtualCpsCameraController::SetTarget(const std::string& targetTag) {
  const Ref<SceneObject> target = FindTarget(targetTag);
  if (!target) return;
  // Follow is left alone while activated: with "a" set before and "b" after, the camera stays
  // before "a" and turns to "b".
  if (!IsActivated()) _virtualCamera->Follow = target;
  _virtualCamera->LookAt = target;
}

void VirtualCpsCameraController::OnActivateChanged(bool isActivate) {
  // With no target to follow, the camera starts from the main camera's pose, so the view begins
  // where it was and not wherever the new object happens to be.
  if (isActivate && !_virtualCamera->Follow) {
    const SceneObject* eye = Manager->MainCamera()->Owner();
    _virtualCamera->ForcePose(eye->Position(), eye->Rotation());
  }
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  _virtualCamera->SetActive(isActivate);
  SetCullingAllAvatar(isActivate);
}

}  // namespace Zorvan
