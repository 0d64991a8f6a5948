#include "app/media/gallery/POVCameraController.h"

#include <algorithm>
#include <utility>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/media/gallery/GalleryArtWork.h"
#include "app/media/gallery/POVCameraConfineVolume.h"
#include "engine/camera/CameraOffsetStage.h"
#include "engine/camera/FollowZoom.h"
#include "engine/camera/PovAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

// Around twice the work's width.
constexpr float DEFAULT_BLANK_SPACE = 1;
// How much of the wall shows with the work once the camera has stepped up.
constexpr float FRAME = 1.16f;
// From the lower edge of a work on the wall to that of the plate with its name.
constexpr float PlateMetres = 0.7f;

float PinchSpeedAt(float distance) {
  return distance <= 2 ? 0.1f * distance : 0.2f + 0.05f * (distance - 2);
}

}  // namespace

GalleryArtWork* POVCameraController::Target() const {
  return _virtualCamera->LookAt ? _virtualCamera->LookAt->Get<GalleryArtWork>() : nullptr;
}

void POVCameraController::SetLookAtTarget(SceneObject* lookAt) {
  if (_cameraVolume) _cameraVolume->SetEnable(false);
  _cameraVolume = nullptr;
  ResetOffset();
  _virtualCamera->LookAt = lookAt;
  GalleryArtWork* work = Target();
  if (!work) return;
  const Vector2 axis = work->POVCameraAxis;
  _aim->Vertical = axis.Y > 0 ? axis.Y : 0;
  LookFrom(work->POVCameraTarget, work->DistanceToCamera, WidestSpan());
  if (axis.X > 0) _aim->Horizontal = axis.X;

  _cameraVolume = work->POVCameraConfineVolume;
  if (_cameraVolume) _cameraVolume->SetEnable(true);
  _pinchSpeed = PinchSpeedAt(work->DistanceToCamera);
  _isSteppingUp = true;
}

void POVCameraController::OnEndOfUpdate() {
  if (!IsActivated() || !Target()) return;
  _followZoom->Width = WidestSpan();
  FitToScreen();
  // A window that has been turned shows the whole work again.
  const float filled = FilledSpan();
  _isSteppingUp |= std::exchange(_filledSpan, filled) != filled;
  const Input& input = Input::Current();
  _isSteppingUp &=
      std::ranges::none_of(input.Touches(), &Touch::IsDown) && input.Scroll() == Vector2();
  if (_isSteppingUp) StepUp();
  MoveByTouch();
  KeepWithin(_cameraVolume ? _cameraVolume->BoxCollider() : nullptr);
}

// What is looked down at lies on a stand, whose plate is near the floor.
float POVCameraController::PlateBelow() const {
  return _aim->Vertical > 0 ? 0 : PlateMetres;
}

float POVCameraController::FilledSpan() const {
  const float tall = Target()->Height() + PlateBelow();
  return std::max(Target()->Width(), tall * Manager->MainCamera()->Aspect()) * FRAME;
}

float POVCameraController::WidestSpan() const {
  return std::max(2 * Target()->Width() + DEFAULT_BLANK_SPACE, FilledSpan());
}

void POVCameraController::StepUp() {
  // A window that lies has just enough room for both, one below the other.
  const float up = FilledSpan() > Target()->Width() * FRAME ? -PlateBelow() / 2 : 0;
  const float forward = Target()->DistanceToCamera * (1 - FilledSpan() / _followZoom->Width);
  const float share = std::min(1.f, static_cast<float>(App::Current().Time().Delta()) * 4);
  Vector3& offset = _cameraOffset->Offset;
  offset += (Vector3{0, up, forward} - offset) * share;
}

}  // namespace Zorvan
