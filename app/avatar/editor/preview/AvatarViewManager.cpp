/*
 * Turns touches and wheel notches into camera movement in two stages. Each frame, CameraOperation
 * reads the touches and builds up speeds for lift, yaw and zoom; each physics step applies them
 * and multiplies them by Inertia, so the movement runs on and dies away after release. Menu
 * changes and double taps bypass the speeds and glide the camera to a target over TransitionTime.
 * _selectedPosition links the two, since a glide sets it and the zoom limits are measured from it.
 */
#include "app/avatar/editor/preview/AvatarViewManager.h"

#include <algorithm>
#include <cmath>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "app/avatar/editor/preview/TouchDetector.h"
#include "engine/core/Tween.h"
#include "engine/core/Watch.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

constexpr float TransitionTime = 0.5f;
// What a physics step leaves of a velocity.
constexpr float Inertia = 0.65f;

constexpr float RotSpeed = 16;
constexpr float MaxRotAxcel = 3.5f;
// The first three moves are only summed; the fourth settles the direction.
constexpr int RotDragSampleNum = 3;
constexpr float HeadLimit = 1.8f;
constexpr float FootLimit = 0.2f;

constexpr float ZoomSpeed = 0.1f;
constexpr float ZoomPerNotch = 0.06f;
constexpr float MaxPinchAxcel = 0.1f;
// Limits for the camera's depth, as multiples of the distance to the focus: at 2 units it stays
// between 1.5 and 3.
constexpr float ZoomNearRatio = 0.75f;
constexpr float ZoomFarRatio = 1.5f;

float Limited(float value, float limit) {
  return std::clamp(value, -limit, limit);
}
float FrameTime() {
  return App::Current().Time().Delta();
}

}  // namespace

void AvatarViewManager::SetPreviewArea(TouchDetector& area) {
  _previewArea = &area;
  area.OnReleased.Subscribe(this, [this] { OnPointerUp(); });
  area.OnWheel.Subscribe(this, [this](float notches) {
    // Shares its speed and cap with the pinch. From rest one notch changes it by 0.06, and a
    // second at once is held at 0.1 instead of 0.12.
    _pinchAxel = Limited(_pinchAxel - notches * ZoomPerNotch, MaxPinchAxcel);
  });
}

void AvatarViewManager::OnFirstFrame() {
  _selectedPosition = _characterSelect->Position();
  WatchEachFrame(
      this, [] { return CreateAvatarManager::Instance()->MenuType; },
      [this](EnumMenuCategory category) { ChangeMenu(category); });
}

// --- The user's fingers.

void AvatarViewManager::OnEachFrame() {
  CameraOperation();
  ResetCamerPosition();
}

bool AvatarViewManager::IsTouched() const {
  return _previewArea && _previewArea->CurrentStatus == TouchDetector::TouchStatus::Touched;
}

void AvatarViewManager::OnPointerUp() {
  // A drag of up to three moves still has no direction, so it counts as a tap and opens the menu.
  if (_rotState == RotState::None && !_isZooming) CreateAvatarManager::Instance()->OpenCreateMenu();
}

void AvatarViewManager::CameraOperation() {
  const std::vector<Touch>& touches = Input::Current().Touches();
  if (!IsTouched()) {
    _rotState = RotState::None;
    _isZooming = false;
  } else if (touches.size() == 1) {
    CalcCameraRotAxel(touches[0]);
  } else if (touches.size() > 1 && touches[0].Phase == TouchPhase::Moved) {
    CalcCameraZoomAxel(touches[0].Position, touches[1].Position);
  }
}

void AvatarViewManager::CalcCameraRotAxel(const Touch& touch) {
  if (touch.Phase == TouchPhase::Began) {
    _beforePos = touch.Position;
    _rotState = RotState::None;
    _rotPrepareCount = 0;
    _sampleMoment = {};
    // A new touch stops a turn or lift that is still running down.
    _liftAxel = _yawAxel = 0;
  }
  if (touch.Phase != TouchPhase::Moved) return;
  const Vector2 move = touch.Position - std::exchange(_beforePos, touch.Position);
  if (_rotState == RotState::Yaw) {
    // A move of 10 in a frame of 1/60 s adds about 2.67. Another like it, before any physics step,
    // is held at 3.5.
    _yawAxel = Limited(_yawAxel + move.X * RotSpeed * FrameTime(), MaxRotAxcel);
  } else if (_rotState == RotState::Pitch) {
    _liftAxel = Limited(_liftAxel + move.Y * RotSpeed * FrameTime(), 0.65f * MaxRotAxcel);
  } else {
    SampleDirection(move);
  }
}

void AvatarViewManager::SampleDirection(Vector2 move) {
  _sampleMoment = _sampleMoment + move;
  if (++_rotPrepareCount <= RotDragSampleNum) return;
  // Four moves of (1, 2) add up to (4, 8) and give Pitch; a tie gives Yaw.
  const bool isUpright = std::abs(_sampleMoment.Y) > std::abs(_sampleMoment.X);
  _rotState = isUpright ? RotState::Pitch : RotState::Yaw;
  _rotPrepareCount = 0;
  _sampleMoment = {};
}

void AvatarViewManager::CalcCameraZoomAxel(Vector2 a, Vector2 b) {
  const float radius = std::hypot(a.X - b.X, a.Y - b.Y) / 2;
  const float spread = radius - std::exchange(_pinchBeforeRadius, radius);
  const bool goesOn = std::exchange(_isZooming, true);
  // On the first frame of a pinch the stored radius is not from this pinch, so the spread is
  // dropped and the speed set to 0. After that, spreading the fingers lowers the speed and closing
  // them raises it.
  _pinchAxel = goesOn ? Limited(_pinchAxel - spread * ZoomSpeed * FrameTime(), MaxPinchAxcel) : 0;
}

void AvatarViewManager::ResetCamerPosition() {
  // True only in the frame where a touch begins: exchange yields the previous state, and
  // _isTouchArea then already holds the new one.
  const bool isNewPress = !std::exchange(_isTouchArea, IsTouched()) && _isTouchArea;
  if (!_clickedOnce) {
    _clickedOnce = isNewPress;
    _doubleClickWaitTime = _doubleClickTimeThreshold;
    return;
  }
  _doubleClickWaitTime -= FrameTime();
  if (_doubleClickWaitTime > 0 && isNewPress) SetTargetPosition(Target());
  // A second press ends the wait, so a third starts a new pair.
  _clickedOnce = _doubleClickWaitTime > 0 && !isNewPress;
}

// --- What they have set going.

void AvatarViewManager::OnPhysicsStep() {
  // The lift has to be applied before UpdateCameraRotation, which decays _liftAxel along with
  // _yawAxel.
  UpdateCameraPosition();
  UpdateCameraRotation();
  UpdateCameraZoom();
}

void AvatarViewManager::UpdateCameraPosition() {
  Vector3 place = _cameraTrans->Position();
  const Vector3 arm = place - _cameraRigYaw->Position();
  // The lift grows with the horizontal distance: at 3 units and a speed of 2, with the correction
  // at 150, the camera sinks by 0.04.
  place.Y -= std::hypot(arm.X, arm.Z) * _liftAxel / _moveAxelCorrection;
  place.Y = std::clamp(place.Y, FootLimit, HeadLimit);
  _cameraTrans->SetPosition(place);
}

void AvatarViewManager::UpdateCameraRotation() {
  _cameraRigYaw->Rotate({0, _yawAxel, 0});
  _yawAxel *= Inertia;
  _liftAxel *= Inertia;
}

void AvatarViewManager::UpdateCameraZoom() {
  const float focus = Vector3::Distance(_cameraRigPitch->Position(), _selectedPosition);
  Vector3 place = _cameraTrans->LocalPosition();
  place.Z += _pinchAxel;
  // Only the size is clamped and the sign is put back, so a negative depth keeps to the same
  // limits.
  place.Z = Math::Sign(place.Z) *
            std::clamp(std::abs(place.Z), focus * ZoomNearRatio, focus * ZoomFarRatio);
  _cameraTrans->SetLocalPosition(place);
  _pinchAxel *= Inertia;
}

// --- Following the menus.

void AvatarViewManager::ChangeMenu(EnumMenuCategory category) {
  const EnumPartsType type = AvatarModelLoader::ConvertToPartsType(category);
  const bool isFace = type == EnumPartsType::AvatarParts || type == EnumPartsType::TextureParts;
  const bool isPreview = category == EnumMenuCategory::Preview;
  const auto focus = isFace      ? ResetMenyuType::Head
                     : isPreview ? ResetMenyuType::Preview
                                 : ResetMenyuType::Body;
  // Menus with the same focus leave the camera where the user put it. The new focus is stored
  // before Target reads it below.
  if (std::exchange(_resetPoint, focus) == focus) return;
  isPreview ? SetTargetNoRotePosition(Target()) : SetTargetPosition(Target());
}

SceneObject& AvatarViewManager::Target() const {
  if (_resetPoint == ResetMenyuType::Head) return *_changeHead;
  return _resetPoint == ResetMenyuType::Body ? *_characterSelect : *_changeWhole;
}

// The camera glides on its rig, so it swings round the avatar and never passes through it.
void AvatarViewManager::SetTargetPosition(SceneObject& target) {
  _selectedPosition = target.Position();
  const Vector3 rigFrom = _cameraRigYaw->Position();
  // The rig moves only in height, up or down to the target's level, which leaves the arm
  // horizontal.
  const Vector3 rigTo{rigFrom.X, _selectedPosition.Y, rigFrom.Z};
  const Vector3 arm = _selectedPosition - rigTo;
  const Quaternion yawFrom = _cameraRigYaw->Rotation();
  const Quaternion yawTo = Quaternion::LookRotation(arm);
  const float depth = Vector3::Distance(arm, {}) * (&target == _changeHead ? ZoomFarRatio : 1);
  const Vector3 from = _cameraTrans->LocalPosition();
  const Quaternion turnFrom = _cameraTrans->LocalRotation();
  // The camera hangs under the rig, so the rig's final yaw is taken out of the target's rotation.
  // Glide brings the pitch rig back as well, so no pitch has to be allowed for.
  const Quaternion turnTo = yawTo.Inverse() * target.Rotation();
  Glide([=, this](float way) {
    _cameraRigYaw->SetPositionAndRotation(Vector3::Lerp(rigFrom, rigTo, way),
                                          Quaternion::Slerp(yawFrom, yawTo, way));
    _cameraTrans->SetLocalPosition(Vector3::Lerp(from, {0, 0, depth}, way));
    _cameraTrans->SetLocalRotation(Quaternion::Slerp(turnFrom, turnTo, way));
  });
}

// Only steps back: the user's turn stays.
void AvatarViewManager::SetTargetNoRotePosition(SceneObject& target) {
  _selectedPosition = target.Position();
  const float from = _cameraTrans->LocalPosition().Z;
  const float to = _selectedPosition.Z;
  const Quaternion turnFrom = _cameraTrans->LocalRotation();
  const Quaternion turnTo = target.Rotation();
  Glide([=, this](float way) {
    // X and Y are read afresh at each step, so a lift made by the user is kept.
    const Vector3 place = _cameraTrans->LocalPosition();
    _cameraTrans->SetLocalPosition({place.X, place.Y, Math::Lerp(from, to, way)});
    _cameraTrans->SetLocalRotation(Quaternion::Slerp(turnFrom, turnTo, way));
  });
}

void AvatarViewManager::Glide(std::function<void(float)> step) {
  const Quaternion pitch = _cameraRigPitch->LocalRotation();
  Animate(this, TransitionTime, [=, this](float way) {
    _cameraRigPitch->SetLocalRotation(Quaternion::Slerp(pitch, {}, way));
    step(way);
  });
}

}  // namespace Zorvan
