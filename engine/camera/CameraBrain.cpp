/*
 * Gives a real camera the view of the virtual camera that CameraSystem hands to Advance in each
 * frame. A change of leader starts a blend; then the leader, and the camera being left if it is
 * still enabled, work out their states, and Show writes the mix to the object and its Camera. Show
 * also remembers the view, from which the next blend sets out.
 */
#include "engine/camera/CameraBrain.h"

#include "engine/camera/CameraSystem.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraSubject.h"

namespace Zorvan {

namespace {

CameraState Mix(const CameraState& from, const CameraState& to, float share) {
  // By its angles, so that the horizon stays level on the way.
  const Vector3 a = from.Rotation.ToEuler(), b = to.Rotation.ToEuler();
  return {Vector3::Lerp(from.Position, to.Position, share),
          Quaternion::FromEuler({Math::LerpAngle(a.X, b.X, share), Math::LerpAngle(a.Y, b.Y, share),
                                 Math::LerpAngle(a.Z, b.Z, share)}),
          {Math::Lerp(from.Lens.FieldOfView, to.Lens.FieldOfView, share),
           Math::Lerp(from.Lens.NearClip, to.Lens.NearClip, share),
           Math::Lerp(from.Lens.FarClip, to.Lens.FarClip, share)}};
}

}  // namespace

void CameraBrain::OnEnabled() {
  CameraSystem::Current().Brains.Add(this);
}

void CameraBrain::OnDisabled() {
  CameraSystem::Current().Brains.Remove(this);
  // The next leader then counts as a change and, with nothing showing, comes in as a cut.
  _active = nullptr;
  _isShowing = _isBlending = false;
  if (auto* subject = Get<CameraSubject>()) subject->Shown = nullptr;
}

void CameraBrain::Advance(float seconds, VirtualCamera* leading) {
  const bool hasChanged = leading && _active != leading;
  // Has to come before the lines below: BeginBlend still needs the old `_active` and the old
  // `_isShowing`.
  if (hasChanged) BeginBlend();
  _active = leading;
  _isShowing = leading != nullptr;
  // Also in the frame of the change, so a blend of 0.5 seconds at 0.1 per frame begins at 0.1, not
  // at 0.
  _blendedSeconds += seconds;
  const bool isBetween = leading && _blendedSeconds < _blendSeconds;
  _isBlending = hasChanged || isBetween;
  Owner()->GetOrAdd<CameraSubject>()->Shown = leading ? leading->LookAt : nullptr;
  if (!leading) return;

  const Camera* camera = Get<Camera>();
  const float aspect = camera ? camera->Aspect() : 1;
  leading->Advance(seconds, aspect);
  if (!isBetween) return Show(leading->State());
  // Once it is gone or switched off, `_from` stays at the last state and the blend goes on from
  // there.
  if (_leaving && _leaving->IsActiveAndEnabled()) {
    _leaving->Advance(seconds, aspect);
    _from = _leaving->State();
  }
  Show(Mix(_from, leading->State(), Math::SmoothStep(0, _blendSeconds, _blendedSeconds)));
}

void CameraBrain::BeginBlend() {
  // A blend that is cut short goes on from where it has got to.
  _leaving = _blendedSeconds < _blendSeconds ? nullptr : _active;
  _from = _shown;
  // With a length of 0 `_blendedSeconds` is never below it, so Advance shows the new camera at
  // once.
  _blendSeconds = _isShowing ? BlendSeconds : 0;
  _blendedSeconds = 0;
}

void CameraBrain::Show(const CameraState& state) {
  _shown = state;
  Owner()->SetPositionAndRotation(state.Position, state.Rotation);
  if (Camera* camera = Get<Camera>()) {
    camera->FieldOfView = state.Lens.FieldOfView;
    camera->NearClip = state.Lens.NearClip;
    camera->FarClip = state.Lens.FarClip;
  }
}

}  // namespace Zorvan
