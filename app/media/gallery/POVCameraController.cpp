#include "app/media/gallery/POVCameraController.h"

#include <algorithm>
#include <cmath>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/media/gallery/GalleryArtWork.h"
#include "app/media/gallery/POVCameraConfineVolume.h"
#include "engine/camera/CameraOffsetStage.h"
#include "engine/camera/FollowZoom.h"
#include "engine/camera/PovAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// Around twice the work's width.
constexpr float DEFAULT_BLANK_SPACE = 1;
// How much of the wall shows with the work once the camera has stepped up.
constexpr float FRAME = 1.16f;
// One notch of the wheel is worth so many pixels between two fingers.
constexpr float NotchPixels = 60;

float PinchSpeedAt(float distance) {
  return distance <= 2 ? 0.1f * distance : 0.2f + 0.05f * (distance - 2);
}

}  // namespace

POVCameraController* POVCameraController::Create(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("POVCamera", parent);
  auto* view = object->Add<POVCameraController>();
  view->_POVCameraBase = object->Add<VirtualCamera>();
  view->_povCamera = object->Add<PovAim>();
  view->_POVCameraZoom = object->Add<FollowZoom>();
  view->_CameraOffset = object->Add<CameraOffsetStage>();
  SetVirtualCameraEnable(*view->_POVCameraBase, false);
  return view;
}

void POVCameraController::OnCreate() {
  const Screen& screen = Screen::Current();
  _zoomScale = std::sqrt(std::pow(static_cast<float>(screen.Width()), 1.25f) +
                         std::pow(static_cast<float>(screen.Height()), 1.25f));
}

GalleryArtWork* POVCameraController::Target() const {
  return _POVCameraBase->LookAt ? _POVCameraBase->LookAt->Get<GalleryArtWork>() : nullptr;
}

void POVCameraController::OnActivateChanged(bool isActivate) {
  SetVirtualCameraEnable(*_POVCameraBase, isActivate);
  // Also those who come or change meanwhile.
  SetCullingAllAvatar(isActivate);
}

void POVCameraController::Reset() {
  if (_cameraVolume) _cameraVolume->SetEnable(false);
  _cameraVolume = nullptr;
  _CameraOffset->Offset = {};
  _POVCameraZoom->MaxFOV = _POVCameraBase->Lens.FieldOfView;
}

void POVCameraController::SetLookAtTarget(SceneObject* lookAt) {
  Reset();
  _POVCameraBase->LookAt = lookAt;
  GalleryArtWork* work = Target();
  if (!work) return;
  const float span = 2 * work->Width() + DEFAULT_BLANK_SPACE, distance = work->DistanceToCamera;
  const float height = span / Manager->MainCamera()->Aspect();
  _POVCameraZoom->MaxFOV = 2 * std::atan(height / 2 / distance) * Math::ToDegrees;
  _POVCameraZoom->Width = span;

  Owner()->SetPosition(work->POVCameraTarget);
  Owner()->LookAt(lookAt->Position());
  const Vector2 axis = work->POVCameraAxis;
  _povCamera->Horizontal = axis.X > 0 ? axis.X : Owner()->LocalEulerAngles().Y;
  _povCamera->Vertical = axis.Y > 0 ? axis.Y : 0;

  _cameraVolume = work->POVCameraConfineVolume;
  if (_cameraVolume) _cameraVolume->SetEnable(true);
  _pinchSpeed = PinchSpeedAt(distance);
  _isSteppingUp = true;
}

void POVCameraController::OnEndOfUpdate() {
  if (!IsActivated() || !Target()) return;
  std::vector<Touch> fingers;
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.IsDown()) fingers.push_back(touch);
  }
  _isSteppingUp &= fingers.empty() && Input::Current().Scroll() == Vector2();
  if (_isSteppingUp) StepUp();
  if (fingers.size() == 1 && fingers[0].Phase == TouchPhase::Moved) Pan(fingers[0].Delta);
  if (fingers.size() == 2) {
    Pinch(fingers[0].Position, fingers[1].Position, fingers[1].Phase == TouchPhase::Began);
  }
  Dolly(Input::Current().Scroll().Y * NotchPixels);
  Confine();
}

void POVCameraController::StepUp() {
  const float aspect = Manager->MainCamera()->Aspect(), distance = Target()->DistanceToCamera;
  const float seen = std::max(Target()->Width(), Target()->Height() * aspect) * FRAME;
  const float goal = distance * (1 - seen / _POVCameraZoom->Width);
  const float share = std::min(1.f, static_cast<float>(App::Current().Time().Delta()) * 4);
  _CameraOffset->Offset.Z += (goal - _CameraOffset->Offset.Z) * share;
}

void POVCameraController::Pan(Vector2 delta) {
  const Ref<Camera> camera = Manager->MainCamera();
  Vector3& offset = _CameraOffset->Offset;
  const float depth = Target()->DistanceToCamera - offset.Z;
  const float height = 2 * depth * std::tan(camera->FieldOfView / 2 * Math::ToRadians);
  const Screen& screen = Screen::Current();
  offset.X -= height * camera->Aspect() * delta.X / static_cast<float>(screen.Width());
  offset.Y -= height * delta.Y / static_cast<float>(screen.Height());
}

void POVCameraController::Pinch(Vector2 one, Vector2 other, bool hasBegun) {
  const float distance = (one - other).Length();
  if (!hasBegun) Dolly(distance - _distance);
  _distance = distance;
}

void POVCameraController::Dolly(float way) {
  _CameraOffset->Offset.Z += way / _zoomScale * _pinchSpeed;
}

void POVCameraController::Confine() {
  if (!_cameraVolume) return;
  const Vector3 place = Owner()->TransformPoint(_CameraOffset->Offset);
  _CameraOffset->Offset =
      Owner()->InverseTransformPoint(_cameraVolume->BoxCollider()->ClosestPoint(place));
}

}  // namespace Zorvan
