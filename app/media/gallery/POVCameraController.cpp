#include "app/media/gallery/POVCameraController.h"

#include <algorithm>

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
// From its lower edge to that of the plate with its name.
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
  LookFrom(work->POVCameraTarget, work->DistanceToCamera, 2 * work->Width() + DEFAULT_BLANK_SPACE);
  const Vector2 axis = work->POVCameraAxis;
  if (axis.X > 0) _aim->Horizontal = axis.X;
  _aim->Vertical = axis.Y > 0 ? axis.Y : 0;

  _cameraVolume = work->POVCameraConfineVolume;
  if (_cameraVolume) _cameraVolume->SetEnable(true);
  _pinchSpeed = PinchSpeedAt(work->DistanceToCamera);
  _isSteppingUp = true;
}

void POVCameraController::OnEndOfUpdate() {
  if (!IsActivated() || !Target()) return;
  FitToScreen();
  const Input& input = Input::Current();
  _isSteppingUp &=
      std::ranges::none_of(input.Touches(), &Touch::IsDown) && input.Scroll() == Vector2();
  if (_isSteppingUp) StepUp();
  MoveByTouch();
  KeepWithin(_cameraVolume ? _cameraVolume->BoxCollider() : nullptr);
}

void POVCameraController::StepUp() {
  const float aspect = Manager->MainCamera()->Aspect(), distance = Target()->DistanceToCamera;
  const float wide = Target()->Width(), tall = (Target()->Height() + PlateMetres) * aspect;
  // A window that lies has just enough room for both, one below the other.
  const float up = tall > wide ? -PlateMetres / 2 : 0;
  const float forward = distance * (1 - std::max(wide, tall) * FRAME / _followZoom->Width);
  const float share = std::min(1.f, static_cast<float>(App::Current().Time().Delta()) * 4);
  Vector3& offset = _cameraOffset->Offset;
  offset += Vector3{0, up - offset.Y, forward - offset.Z} * share;
}

}  // namespace Zorvan
