/*
 * Keeps a cube bobbing and turning with each physics step, and dims or relights the effect by
 * setting particle emission at once while material colours glide over. Both switches and the step
 * call Prepare first, because they work from the position and emission rates it records.
 */
#include "app/world/effects/FxFragmentLight.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/core/Needed.h"

namespace Zorvan {

// Also before the first frame, for whoever switches it or steps physics earlier than that.
void FxFragmentLight::Prepare() {
  // The flag is set before the work, so this runs once. A second run after TurnOff would record
  // emission rates of 0 as the initial ones and list the materials twice.
  if (std::exchange(_isPrepared, true)) return;
  _cubeMat = _cubeRenderer->OwnMaterial();
  _initialCubePos = _cubeTrans->LocalPosition();
  for (const auto& particles : _fxParticles) _psInitialEmissions.push_back(particles->EmissionRate);
  for (const auto& cylinder : _cylinderFxRendererList) {
    _cylinderFxMats.push_back(cylinder->OwnMaterial());
  }
}

void FxFragmentLight::OnPhysicsStep() {
  Prepare();
  _cubeBaseTrans->Rotate(*_rotateSpeed);
  // The sine is added to the recorded position, not to the current one, so the cube swings within
  // the float length either way and never drifts.
  const auto wave = static_cast<float>(std::sin(App::Current().Time().RealTime() * *_floatSpeed));
  _cubeTrans->SetLocalPosition(_initialCubePos + Vector3{0, *_floatLength * wave, 0});
}

void FxFragmentLight::TurnOff() {
  Prepare();
  for (const auto& particles : _fxParticles) particles->EmissionRate = 0;
  Turn(*_turnOffHsvRatio, *_turnOffCubeHsvRatio);
}

void FxFragmentLight::TurnOn() {
  Prepare();
  for (std::size_t i = 0; i < _fxParticles.size(); ++i) {
    Needed(*this, _fxParticles[i]).EmissionRate = _psInitialEmissions[i];
  }
  Turn(Vector3::One(), Vector3::One());
}

void FxFragmentLight::Turn(Vector3 cylinderRatio, Vector3 cubeRatio) {
  // Tweens still running would write the same materials as the new ones. The new ones start from
  // the current value, so switching back halfway doesn't jump.
  for (Tween& tween : std::exchange(_turning, {})) tween.Stop();
  const auto turn = [this](const std::shared_ptr<Material>& material, Vector3 ratio) {
    if (!material) return;
    _turning.push_back(Animate(this, material->GetVector("_HsvRatio"), Vector4::From(ratio, 0),
                               *_turnDuration,
                               [material](Vector4 now) { material->SetVector("_HsvRatio", now); }));
  };
  for (const auto& material : _cylinderFxMats) turn(material, cylinderRatio);
  turn(_cubeMat, cubeRatio);
}

}  // namespace Zorvan
