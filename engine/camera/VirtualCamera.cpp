/*
 * Runs the stages on a camera's object once per frame and keeps the result as its state. A shot
 * starts from the object's pose and the authored lens, and passes through the steps Turn, Body,
 * Aim, Correction and Lens. A counter in the camera system marks who was enabled or raised last.
 */
#include "engine/camera/VirtualCamera.h"

#include <algorithm>

#include "engine/camera/CameraStage.h"
#include "engine/camera/CameraSystem.h"

namespace Zorvan {

namespace {

CameraShot ShotOf(const VirtualCamera& camera) {
  const SceneObject& object = *camera.Owner();
  return {{object.Position(), object.Rotation(), camera.Lens}, camera.Follow, camera.LookAt};
}

}  // namespace

void VirtualCamera::OnEnabled() {
  _turn = CameraSystem::Current().NextTurn();
  CameraSystem::Current().VirtualCameras.Add(this);
}

void VirtualCamera::OnDisabled() {
  CameraSystem::Current().VirtualCameras.Remove(this);
}

void VirtualCamera::SetPriority(int priority) {
  // Only a raise takes a new turn: from 5 to 10 does, from 10 to 5 does not.
  if (std::exchange(_priority, priority) < priority) _turn = CameraSystem::Current().NextTurn();
}

void VirtualCamera::ForcePose(Vector3 position, Quaternion rotation) {
  Owner()->SetPositionAndRotation(position, rotation);
  const CameraShot shot = ShotOf(*this);
  for (Component* component : Owner()->Components()) {
    if (auto* stage = dynamic_cast<CameraStage*>(component)) stage->Adopt(shot);
  }
  _state = shot;
  // Makes the next Advance run even within this frame, and count as a cut.
  _lastFrame = -2;
}

void VirtualCamera::Advance(float seconds, float aspect) {
  const std::int64_t frame = App::Current().Time().FrameNumber();
  if (_lastFrame == frame) return;
  CameraShot shot = ShotOf(*this);
  shot.Aspect = aspect;
  shot.Seconds = seconds;
  shot.IsCut = std::exchange(_lastFrame, frame) != frame - 1;

  bool hasMoved = false;
  const auto run = [&](CameraStage::Step step) {
    for (Component* component : Owner()->Components()) {
      auto* stage = dynamic_cast<CameraStage*>(component);
      if (!stage || !stage->IsEnabled() || stage->RunsAt() != step) continue;
      stage->Apply(shot);
      hasMoved = true;
    }
  };
  using Step = CameraStage::Step;
  for (const Step step : {Step::Turn, Step::Body, Step::Aim}) run(step);
  // Written before the corrections, as the next frame starts from the object's pose and would
  // otherwise add them up.
  if (hasMoved) Owner()->SetPositionAndRotation(shot.Position, shot.Rotation);
  for (const Step step : {Step::Correction, Step::Lens}) run(step);
  _state = shot;
}

}  // namespace Zorvan
