/*
 * Works out where a fish swims next. Init places or turns the fish once; Next then returns a
 * position and leaves the moving to its caller. The following and wandering fields take a small
 * step from where the fish is and bend away from overlaps, while the path field derives its place
 * from the fish's life time and ignores them.
 */
#include "app/events/aquarium/MovementFields.h"

#include <cmath>

#include "engine/core/App.h"
#include "engine/math/Math.h"
#include "engine/math/Noise.h"
#include "engine/math/Random.h"

namespace Zorvan {

namespace {

float StepSeconds() {
  return static_cast<float>(App::Current().Time().PhysicsDelta);
}

// Away from what the fish should keep away from.
Vector3 Avoiding(Vector3 way, const OverlapInfo* overlap, float force) {
  if (!overlap) return way;
  // Ratio 0.5, a step of 0.02 s and force 20 blend the way by 0.2 towards the opposite of the
  // overlap. The clamp stops it at fully opposite.
  return Vector3::Lerp(way, -overlap->OverlapDir,
                       Math::Clamp01(overlap->Ratio * StepSeconds() * force));
}

}  // namespace

void FollowMovementField::Init(FishBase& fish) {
  fish.Owner()->SetPosition(_target->Position());
}

Vector3 FollowMovementField::Next(const FishBase& fish, const OverlapInfo* overlapInfo) {
  constexpr float AvoidingForce = 20;
  const Vector3 from = fish.Owner()->Position();
  const Vector3 way = _target->TransformPoint(fish.Offset()) - from;
  // The way is not normalized, so a fish far behind its place takes longer steps and slows down as
  // it gets near.
  return from + Avoiding(way, overlapInfo, AvoidingForce) *
                    (StepSeconds() * *_forceStrength * fish.Speed() * (1 + fish.AxelRate()));
}

void PathMovementField::Init(FishBase& fish) {
  fish.Owner()->SetPosition(Next(fish, nullptr));
}

Vector3 PathMovementField::Next(const FishBase& fish, const OverlapInfo*) {
  float time = fish.LifeTime();
  // With a round of 10 seconds, a fish at 0.25 of its group is 2.5 seconds ahead, a quarter of the
  // way; fmod wraps what goes beyond a round.
  if (*_isRandomAround) time += *_aroundBaseTime * fish.InstanceIdNormalizeInGroup();
  const float share = std::fmod(time, *_aroundBaseTime) / *_aroundBaseTime;
  return Path().PositionAt(*_isReverse ? 1 - share : share) + fish.Offset();
}

const Spline& PathMovementField::Path() {
  // Built at the first call and kept, so points that move later don't change the way.
  if (_spline.Length() > 0) return _spline;
  std::vector<Vector3> points;
  for (const SceneObject* point : _path->Children()) points.push_back(point->Position());
  return _spline = Spline(std::move(points), true);
}

void SelfNavigationField::Init(FishBase& fish) {
  fish.Owner()->SetEulerAngles({Random::Range(-45.f, 45.f), Random::Range(0.f, 360.f), 0});
}

Vector3 SelfNavigationField::Next(const FishBase& fish, const OverlapInfo* overlapInfo) {
  const SceneObject& body = *fish.Owner();
  const Vector3 from = body.Position();
  const auto time = static_cast<float>(std::sin(App::Current().Time().RealTime() * BendSpeed()));
  const auto bend = [&](float place) {
    // The id shifts the noise, so that two fish at the same place bend differently.
    const float at = place + from.Z + static_cast<float>(fish.InstanceId());
    // Noise of 0.5 means straight ahead; 0 and 1 are the full bend to either side.
    return (Noise::Smooth(BendOctarve() * at, time) - 0.5f) * 2;
  };
  const Vector3 ahead{bend(from.X) * Bendtrength().X, bend(from.Y) * Bendtrength().Y, 1};
  Vector3 way = Avoiding(body.TransformDirection(ahead), overlapInfo, *_limitationForce);
  // Done before normalizing, so a levelled fish keeps its speed. The clamp keeps a climb from
  // turning into a dive.
  way.Y *= 1 - Math::Clamp01(*_levelling * StepSeconds());
  return from + way.Normalized() * (StepSeconds() * fish.Speed());
}

}  // namespace Zorvan
