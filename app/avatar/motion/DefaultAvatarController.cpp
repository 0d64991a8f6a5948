/*
 * Turns stick input into a heading, a speed and an animation blend, and applies them once a frame.
 * SetMoveInput and the camera calls only store the wanted state; ProcessInput then feeds the
 * animator, turns the owner and drives the move runner. The heading outlives the input, so a turn
 * is completed after the stick is let go. Switching the component off zeroes the blend and halts
 * the runner, and switching it on drops the old heading.
 */
#include "app/avatar/motion/DefaultAvatarController.h"

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/AvatarGait.h"
#include "app/avatar/motion/MoveRunner.h"
#include "app/avatar/motion/SpringBoneColliderSwitch.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "engine/animation/Animator.h"
#include "engine/physics/CharacterController.h"
#include "engine/render/Camera.h"

namespace Zorvan {

float DefaultAvatarController::InputMagnitudeNormalizer::Normalize(Vector2 input) const {
  const float length = input.Length();
  // Written as a negation so that a length that is not a number also stands still.
  if (!(length >= MIN)) return 0;
  // With running allowed, a length of 0.8 still walks and 0.81 runs; without it a full push walks
  // too.
  return AllowRun && length > WALK_THRESHOLD ? 1 : WALK_MAGNITUDE;
}

DefaultAvatarController::DefaultAvatarController() = default;
DefaultAvatarController::~DefaultAvatarController() = default;

void DefaultAvatarController::OnCreate() {
  Owner()->GetOrAdd<AvatarGait>();
}

void DefaultAvatarController::OnEnabled() {
  // Of the keys that were pressed meanwhile, only those still held turn it.
  _targetRotation.reset();
  RefreshDirection();
  if (_moveRunner) _moveRunner->SetEnable(true);
  _isEnableSubject.Publish(true);
}

void DefaultAvatarController::OnFirstFrame() {
  _runSpeedMax = DEFAULT_RUN_SPEED_MAX;
  _walkSpeedMax = DEFAULT_WALK_SPEED_MAX;
}

void DefaultAvatarController::OnDisabled() {
  // Or whoever emotes in the middle of a run is seen to run on the spot afterwards.
  SetSpeedParam(0);
  if (_moveRunner) _moveRunner->SetEnable(false);
  _isEnableSubject.Publish(false);
}

Ref<SceneObject> DefaultAvatarController::CameraLookTarget() const {
  return Owner()->FindChild("CameraLookTarget");
}

void DefaultAvatarController::SetMainCamera(Ref<Camera> camera) {
  _mainCamera = camera;
}

void DefaultAvatarController::SetCharacterAvatar(Ref<Zorvan::CharacterAvatar> avatar) {
  CharacterAvatar = avatar;
  _colliderSwitches.clear();
  if (!avatar) return;
  for (auto* found : avatar->Owner()->AllInChildren<SpringBoneColliderSwitch>()) {
    _colliderSwitches.push_back(found);
  }
}

void DefaultAvatarController::SetEnableNavmesh(bool enableNavmesh) {
  const Ref<CharacterController> capsule = Get<CharacterController>();
  _moveRunner =
      enableNavmesh ? MoveRunner::WithNavigationAgent(capsule) : MoveRunner::WithCapsule(capsule);
}

void DefaultAvatarController::SetSceneMoveSpeed(std::int32_t runningSpeed,
                                                std::int32_t walkingSpeed) {
  // Reaches the character with the next SetMoveInput, which picks the speed in force from these
  // two: 1500 becomes 1.5 metres a second.
  _runSpeedMax = runningSpeed / 1000.0f;
  _walkSpeedMax = walkingSpeed / 1000.0f;
}

void DefaultAvatarController::SetSpeedParam(float value) {
  AnimatorSpeedParam.Set(value);
  if (CharacterAvatar && CharacterAvatar->Animator) {
    CharacterAvatar->Animator->SetFloat(ZorvanMotion::SpeedId, value);
  }
  // The springs' colliders are on just while the character steps.
  for (const Ref<SpringBoneColliderSwitch>& colliders : _colliderSwitches) {
    if (colliders) colliders->SetIsOn(value > 0);
  }
}

std::int32_t DefaultAvatarController::GetSpeedNetworkParam() const {
  // Limited as a double, since a float cannot hold INT32_MAX exactly and converting a number out
  // of range is undefined. A walk's third is sent as 333.
  return static_cast<std::int32_t>(
      std::clamp<double>(GetSpeedParam() * 1000, INT32_MIN, INT32_MAX));
}

void DefaultAvatarController::SetMoveInput(Vector2 input) {
  _directionInput = input;
  _inputMagnitude = _inputMagnitudeNormalizer.Normalize(input);
  // Exact comparison works here because Normalize returns the very constants 0, 1 and
  // WALK_MAGNITUDE.
  _moveSpeed = _inputMagnitude == 0 ? 0 : _inputMagnitude == 1 ? _runSpeedMax : _walkSpeedMax;
  if (_inputMagnitude != 0) CalcRotation();
}

void DefaultAvatarController::RefreshDirection() {
  if (_directionInput != Vector2{}) CalcRotation();
}

std::optional<Quaternion> DefaultAvatarController::CameraYaw() const {
  if (!_mainCamera) return std::nullopt;
  // Without its height the camera's pitch does not tip the character over.
  return Quaternion::LookRotation(_mainCamera->Owner()->Forward().WithY(0));
}

void DefaultAvatarController::CalcRotation() {
  if (const std::optional<Quaternion> yaw = CameraYaw()) {
    // The stick's angle is added to the camera's: (1, 0) heads to the right of the picture,
    // whichever way the camera looks.
    _targetRotation = *yaw * Quaternion::LookRotation({_directionInput.X, 0, _directionInput.Y});
  }
}

void DefaultAvatarController::FaceCamera() {
  if (const std::optional<Quaternion> yaw = CameraYaw()) {
    _targetRotation = *yaw * Quaternion::FromEuler({0, 180, 0});
    // Turned at once, and stored as the target too, so that the next frames do not turn it away
    // again.
    Owner()->SetRotation(*_targetRotation);
  }
}

void DefaultAvatarController::ProcessInput() {
  SetSpeedParam(_inputMagnitude);
  const Quaternion rotation = Owner()->Rotation();
  const Quaternion target = _targetRotation.value_or(rotation);
  // Of a turn of 90 degrees, 45 are left after one frame and 22.5 after two.
  Owner()->SetRotation(Quaternion::Slerp(rotation, target, ROTATION_SMOOTH_TIME));
  // Moves along the target, not along the body's present rotation, so a change of direction takes
  // effect at once while the body catches up.
  if (_moveRunner) _moveRunner->Move(target * Vector3::Forward() * _moveSpeed);
}

void DefaultAvatarController::Warp(Vector3 position, Quaternion rotation) {
  if (!_moveRunner) throw std::logic_error("a character is warped before it has a move runner");
  _moveRunner->Warp(position);
  Owner()->SetRotation(rotation);
}

void DefaultAvatarController::SetPosAndRot(Vector3 position, Quaternion rotation) {
  Warp(position, rotation);
  // Otherwise the next ProcessInput would turn the character from this rotation back to its former
  // target.
  _targetRotation = rotation;
}

void DefaultAvatarController::SetMagnitudeAndRot(float magnitude, Quaternion rotation) {
  _inputMagnitude = magnitude;
  _targetRotation = rotation;
}

}  // namespace Zorvan
