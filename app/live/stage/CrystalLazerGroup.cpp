/*
 * Moves a crystal about its start position and fades a second group of lasers in or out as the
 * first begins or ceases to hit something. Light only animates _releaseAlpha and _modifyHsvShift;
 * OnEachFrame carries them to the lasers and the material.
 */
#include "app/live/stage/CrystalLazerGroup.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

constexpr float CrystalSpeedBaseRatio = 0.125f;
constexpr double ChangeSeconds = 0.5;

void Fade(LazerGroupController& group, float alpha) {
  group.SetDefaultColor(group.DefaultColor().WithAlpha(alpha));
}

}  // namespace

void CrystalLazerGroup::OnCreate() {
  Fade(*_releaseLazer, 0);
}

void CrystalLazerGroup::OnFirstFrame() {
  if (_crystalRenderer) _material = _crystalRenderer->OwnMaterial();
  _startPosition = _crystal->Position();
  _modifyHsvShift = _hsvShift;
  _hasBegun = true;
  _enterLazer->IsRaycastHitAny().SubscribeChanges(this, [this](bool isHit) { Light(isHit); });
  // A hit from before the subscription brings no change, so it is taken up here.
  if (_enterLazer->IsRaycastHitAny().Value()) Light(true);
}

void CrystalLazerGroup::Light(bool isHit) {
  // Otherwise two animations would write the same values.
  _change.Stop();
  _change = Animate(this, isHit ? 0.f : 1.f, isHit ? 1.f : 0.f, ChangeSeconds, [this](float value) {
    _releaseAlpha = value;
    _modifyHsvShift = Vector3::Lerp(_hsvShift, _releaseHsvShift, Math::Clamp01(value));
  });
}

void CrystalLazerGroup::OnPhysicsStep() {
  if (!_hasBegun) return;
  const float speed = CrystalSpeedBaseRatio * _animSpeed;
  const Vector3& power = _rotatePower;
  // Only the direction of _rotatePower counts: (0, 2, 0) turns as fast as (0, 1, 0). Near zero
  // there is none to normalize.
  if (power.Length() > 0.00001f) _crystal->Rotate(power.Normalized() * speed);
  const double phase = App::Current().Time().UnscaledTime() * speed;
  _crystal->SetPosition(_startPosition + *_movePower * static_cast<float>(std::sin(phase)));
}

void CrystalLazerGroup::OnEachFrame() {
  if (_material) {
    _material->SetColor("_Color", _material->GetColor("_Color").WithAlpha(_appearance));
    _material->SetVector("_HsvShift", Vector4::From(_modifyHsvShift, 0));
  }
  Fade(*_enterLazer, _appearance);
  Fade(*_releaseLazer, _releaseAlpha * Math::Clamp01(_appearance));
}

}  // namespace Zorvan
