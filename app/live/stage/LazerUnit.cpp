/*
 * Turns one beam around three axes, scales it to end at the first surface in reach and passes its
 * look to the material. Turning and raycast belong to the physics step, the material to the frame.
 * The turning comes first, so that the ray follows the new direction.
 */
#include "app/live/stage/LazerUnit.h"

#include <cmath>
#include <random>

#include "engine/core/App.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

constexpr float SurfaceSize = 1, SpeedBaseRatio = 0.125f, Reach = 50;

Vector3 Angles(const Quaternion& rotation) {
  const Vector3 angles = rotation.ToEuler();
  return {Math::Repeat(angles.X, 360), Math::Repeat(angles.Y, 360), Math::Repeat(angles.Z, 360)};
}

}  // namespace

void LazerUnit::SetBandSize(float share) {
  _bandSize = Math::Clamp01(share);
}

void LazerUnit::OnCreate() {
  if (_meshRenderer) _material = _meshRenderer->OwnMaterial();
  std::uniform_real_distribution<float> share(0, 1);
  // Half a share gives 0.5 / 0.125 = 4. Each beam draws one, but it counts only with
  // isRandomOffset.
  _timeOffset = share(App::Current().Random()) / SpeedBaseRatio;
}

void LazerUnit::OnPhysicsStep() {
  const Vector3 angles = Angles(_lazerRig->LocalRotation());
  _lazerRig->SetLocalEulerAngles(
      {Turned(angles.X, RotateX), Turned(angles.Y, RotateY), Turned(angles.Z, RotateZ)});
  EndAtSurface();
}

float LazerUnit::Turned(float current, const AutoRotateParam& param) const {
  const double seconds =
      App::Current().Time().UnscaledTime() * _autoRotateSpeed + (isRandomOffset ? _timeOffset : 0);
  const float eased = SpeedBaseRatio * _autoRotateSpeed, target = param._targetAngle;
  switch (param._type) {
    case AutoRotateParam::RotateType::None:
      // Covers an eighth of the way per step at speed 1: from 40 to 35, then to 30.625.
      return current + (0 - current) * eased;
    case AutoRotateParam::RotateType::Onece:
      return current + (target - current) * eased;
    case AutoRotateParam::RotateType::Loop:
      // Runs from -target to target, then jumps back: a quarter through with a target of 45, it is
      // at 22.5 - 45 = -22.5.
      return Math::Clamp01(static_cast<float>(std::fmod(seconds, 1))) * 2 * target - target;
    case AutoRotateParam::RotateType::PingPong:
      return static_cast<float>(std::sin(seconds)) * target;
  }
  return 0;
}

void LazerUnit::EndAtSurface() {
  const Ray ray{_lazerSurfaceTrans->Position(), _lazerSurfaceTrans->Forward()};
  const auto hit = Physics::Raycast(ray, Reach);
  _isRaycastHit = hit.has_value();
  // The surface reaches half its size ahead of its centre, so a hit at distance 10 needs a scale
  // of 20.
  const float scale =
      hit ? Vector3::Distance(ray.Origin, hit->Point) / (SurfaceSize * 0.5f) : _defaultScale;
  _lazerSurfaceTrans->SetLocalScale(Vector3::One() * scale);
}

void LazerUnit::OnEachFrame() {
  if (!_material) return;
  _material->SetColor("_Color", Col);
  _material->SetFloat("_BandSize", _bandSize);
  _material->SetVector("_HsvShift", Vector4::From(HsvShift, 0));
  _material->SetFloat("_LineNum", std::floor(LineNum));
  _material->SetFloat("_Bend", Bend);
}

void LazerUnit::DrawGizmos(Gizmos& gizmos) const {
  gizmos.WireSphere(Owner()->Position(), 0.2f, Gizmos::Yellow);
}

}  // namespace Zorvan
