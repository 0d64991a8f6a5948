/*
 * Places a camera before its target and turns fingers and wheel into an offset from that place.
 * LookFrom sets the place, the distance and the field of view; after that MoveByTouch changes only
 * the offset, sideways through Pan and in depth through Dolly. KeepWithin is a separate step that
 * brings the offset back into a box. AddStages has to come before the methods that use its stages.
 */
#include "app/media/gallery/CloseUpCameraController.h"

#include <cmath>
#include <vector>

#include "app/avatar/camera/CharacterCameraManager.h"
#include "engine/camera/CameraOffsetStage.h"
#include "engine/camera/FollowZoom.h"
#include "engine/camera/PovAim.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// One notch of the wheel is worth so many pixels between two fingers.
constexpr float NotchPixels = 60;

}  // namespace

void CloseUpCameraController::AddStages() {
  _virtualCamera = Owner()->Add<VirtualCamera>();
  _aim = Owner()->Add<PovAim>();
  _followZoom = Owner()->Add<FollowZoom>();
  _cameraOffset = Owner()->Add<CameraOffsetStage>();
  SetVirtualCameraEnable(*_virtualCamera, false);
  // Else it would lead while a lost line has taken the player away, and their cameras.
  _virtualCamera->SetEnabled(false);
}

void CloseUpCameraController::OnCreate() {
  const Screen& screen = Screen::Current();
  _zoomScale = std::sqrt(std::pow(static_cast<float>(screen.Width()), 1.25f) +
                         std::pow(static_cast<float>(screen.Height()), 1.25f));
}

void CloseUpCameraController::OnActivateChanged(bool isActivate) {
  SetVirtualCameraEnable(*_virtualCamera, isActivate);
  _virtualCamera->SetEnabled(isActivate);
  // Also those who come or change meanwhile.
  SetCullingAllAvatar(isActivate);
}

void CloseUpCameraController::ResetOffset() {
  _cameraOffset->Offset = {};
  _followZoom->MaxFOV = _virtualCamera->Lens.FieldOfView;
}

void CloseUpCameraController::LookFrom(Vector3 place, float distance, float span) {
  _followZoom->Width = span;
  _targetDistance = distance;
  // Reads the span and the distance, so both are set before it.
  FitToScreen();
  Owner()->SetPosition(place);
  // Needs a target on the virtual camera, and the new position, since the direction is measured
  // from there.
  Owner()->LookAt(_virtualCamera->LookAt->Position());
  // The aim stage takes over the yaw that LookAt has just given the object.
  _aim->Horizontal = Owner()->LocalEulerAngles().Y;
}

void CloseUpCameraController::FitToScreen() {
  const float height = _followZoom->Width / Manager->MainCamera()->Aspect();
  // Turns the wanted width into a vertical angle. A span of 3.2 at an aspect of 1.6 is 2 high, and
  // from a distance of 1 that makes 2 * atan(1), or 90 degrees.
  _followZoom->MaxFOV = 2 * std::atan(height / 2 / _targetDistance) * Math::ToDegrees;
}

void CloseUpCameraController::MoveByTouch() {
  const Input& input = Input::Current();
  // What lies over the picture has its own drags.
  const EventSystem& events = EventSystem::Current();
  std::vector<Touch> fingers;
  for (const Touch& touch : input.Touches()) {
    if (touch.IsDown() && !events.IsOverUi(touch.Finger)) fingers.push_back(touch);
  }
  // Exactly one or two fingers count; with three or more the picture stays where it is.
  if (fingers.size() == 1 && fingers[0].Phase == TouchPhase::Moved) Pan(fingers[0].Delta);
  if (fingers.size() == 2) {
    Pinch(fingers[0].Position, fingers[1].Position, fingers[1].Phase == TouchPhase::Began);
  }
  const float notches = input.Scroll().Y;
  if (notches != 0 && !events.ObjectAt(input.PointerPosition())) Dolly(notches * NotchPixels);
}

// The picture stays under the finger.
void CloseUpCameraController::Pan(Vector2 delta) {
  const Ref<Camera> camera = Manager->MainCamera();
  Vector3& offset = _cameraOffset->Offset;
  // What the camera has gone forward brings the target nearer. At a distance of 8 and an offset of
  // 3 the depth is 5; with a field of view of 90 degrees the view there is 10 high, so 100 pixels
  // on a screen of 1000 move the camera by 1, against the finger.
  const float depth = _targetDistance - offset.Z;
  const float height = 2 * depth * std::tan(camera->FieldOfView / 2 * Math::ToRadians);
  const Screen& screen = Screen::Current();
  offset.X -= height * camera->Aspect() * delta.X / static_cast<float>(screen.Width());
  offset.Y -= height * delta.Y / static_cast<float>(screen.Height());
}

void CloseUpCameraController::Pinch(Vector2 one, Vector2 other, bool hasBegun) {
  const float distance = (one - other).Length();
  // In the first frame of a pinch there is no earlier distance to compare with, so it is only
  // stored.
  if (!hasBegun) Dolly(distance - _fingerDistance);
  _fingerDistance = distance;
}

void CloseUpCameraController::Dolly(float way) {
  // On a screen of 1920 by 1080 the scale is about 137.5, so a notch of 60 pixels at a speed of
  // 0.5 moves about 0.22.
  _cameraOffset->Offset.Z += way / _zoomScale * _pinchSpeed;
}

void CloseUpCameraController::KeepWithin(const BoxCollider* volume) {
  if (!volume) return;
  // The offset is local but the box is asked in the world, so the point goes out and back again.
  const Vector3 place = Owner()->TransformPoint(_cameraOffset->Offset);
  _cameraOffset->Offset = Owner()->InverseTransformPoint(volume->ClosestPoint(place));
}

}  // namespace Zorvan
