#include "engine/camera/OrbitBody.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

// It gives way to a wall at once, and takes this long to come back out.
constexpr float ReturnSeconds = 0.8f;
constexpr float NearestMetres = 0.05f;
constexpr float LiftSeconds = 0.3f;
constexpr int LiftSteps = 8;
// What can be passed at this distance on both sides is a post or a trunk.
constexpr float DetourMetres = 0.6f;
// What can be seen over from this far above the target is a railing or a hedge.
constexpr float OverMetres = 0.4f;
// It looks past a post from so much room beside it.
constexpr float RoomMetres = 0.3f, AsideStepDegrees = 4;

}  // namespace

void OrbitBody::Turn(float xDegrees, float yShare) {
  if (xDegrees != 0 || yShare != 0) _lookAside.Settle();
  XAxis = Math::DeltaAngle(0, XAxis + xDegrees);
  YAxis = Math::Clamp01(YAxis + yShare);
}

// On the parabola through the three rings.
OrbitBody::Orbit OrbitBody::RingAt(float y) const {
  const auto between = [y](float bottom, float middle, float top) {
    return bottom * (1 - y) * (1 - 2 * y) + middle * 4 * y * (1 - y) + top * y * (2 * y - 1);
  };
  return {between(Bottom.Height, Middle.Height, Top.Height),
          between(Bottom.Radius, Middle.Radius, Top.Radius)};
}

void OrbitBody::Apply(CameraShot& shot) {
  if (!shot.Follow) return;
  // Whoever lies is seen above the chest, and their feet are elsewhere.
  const Vector3 ground = shot.Follow->Position();
  const Vector3 feet = shot.LookAt ? shot.LookAt->Position().WithY(ground.Y) : ground;
  _groundHeight = Math::Lerp(_groundHeight, feet.Y, shot.CatchUp(HeightDampSeconds));
  const Vector3 lag{0, std::clamp(_groundHeight - feet.Y, -0.5f, 0.5f), 0};

  const Vector3 target = (shot.LookAt ? shot.LookAt->Position() : feet) + lag;
  const float turn =
      _lookAside.Turn(shot, _obstacle, [&](float most) { return FreeTurn(feet, target, most); });
  XAxis = Math::DeltaAngle(0, XAxis + turn);
  _lift = Math::Lerp(_lift, HeightWithRoom(feet + lag, target) - YAxis, shot.CatchUp(LiftSeconds));
  const Vector3 wanted = PlaceOnRing(feet + lag, XAxis);
  shot.Rotation = Quaternion::LookRotation(target + Vector3{0, AimHeight, 0} - wanted);
  shot.Position = InFrontOfObstacles(shot, target, wanted);
}

// From its own height upwards, the first from where the target is far enough away.
float OrbitBody::HeightWithRoom(Vector3 feet, Vector3 target) const {
  float best = YAxis, most = 0;
  for (int step = 0; step <= LiftSteps && most < LeastDistance; ++step) {
    const float y = Math::Lerp(YAxis, 1, 1.f * step / LiftSteps);
    const Vector3 place = PlaceOnRing(feet, XAxis, y);
    const float room = std::min(FreeWay(target, place, ObstacleRadius).value_or(INFINITY),
                                FreeBeside(target, place));
    if (room > most) best = y, most = room;
  }
  return best;
}

Vector3 OrbitBody::PlaceOnRing(Vector3 feet, float xAxis) const {
  return PlaceOnRing(feet, xAxis, Math::Clamp01(YAxis + _lift));
}

Vector3 OrbitBody::PlaceOnRing(Vector3 feet, float xAxis, float yAxis) const {
  const Orbit ring = RingAt(yAxis);
  const Quaternion heading = Quaternion::FromEuler({0, _heading + xAxis, 0});
  return feet + heading * Vector3{0, ring.Height, -ring.Radius};
}

// The smallest one after which nothing is in between but a railing, where many a post stands.
std::optional<float> OrbitBody::FreeTurn(Vector3 feet, Vector3 target, float most) const {
  const auto isOpen = [&](Vector3 place) {
    const std::optional<float> free = FreeWay(target, place, RoomMetres);
    // What touches one's back is nearer than that room.
    if (!free) return !FreeWay(target, place, ObstacleRadius);
    return !IsPost(target, place, *free) &&
           !FreeWay(target + Vector3{0, OverMetres, 0}, place, RoomMetres);
  };
  for (float turn = AsideStepDegrees; turn <= most; turn += AsideStepDegrees) {
    for (const float side : {turn, -turn}) {
      if (isOpen(PlaceOnRing(feet, XAxis + side))) return side;
    }
  }
  return std::nullopt;
}

Vector3 OrbitBody::InFrontOfObstacles(const CameraShot& shot, Vector3 target, Vector3 wanted) {
  const float whole = Vector3::Distance(target, wanted);
  if (ObstacleMask == 0 || whole < NearestMetres) return wanted;
  const float free = FreeWay(target, wanted, ObstacleRadius).value_or(whole);
  const bool isRailing =
      free < whole && !FreeWay(target + Vector3{0, OverMetres, 0}, wanted, ObstacleRadius);
  _obstacle = {IsPost(target, wanted, free), isRailing ? whole : free};
  // A lamp post may cross the picture; a camera that dodged each would never rest.
  const bool passes = _obstacle.IsPost && !_lookAside.IsBeforePost();
  const float way = std::min(passes ? whole : _obstacle.Metres, FreeBeside(target, wanted));
  const float share = std::max(way, NearestMetres) / whole;
  _freeShare = std::min(share, Math::Lerp(_freeShare, share, shot.CatchUp(ReturnSeconds)));
  return Vector3::Lerp(target, wanted, _freeShare);
}

// None when nothing is in the way.
std::optional<float> OrbitBody::FreeWay(Vector3 from, Vector3 to, float radius) const {
  const Ray ray{from, (to - from).Normalized()};
  const float whole = Vector3::Distance(from, to);
  const auto ball = Physics::SphereCast(ray, radius, whole, ObstacleMask, QueryTriggers::Ignore);
  // The ball passes through a wall that it touches at the start.
  const auto line =
      Physics::Raycast(ray, ball ? ball->Distance : whole, ObstacleMask, QueryTriggers::Ignore);
  if (line) return line->Distance - radius;
  return ball ? std::optional(ball->Distance) : std::nullopt;
}

// How near it has to be already for what would be in the way if somebody walked or turned on.
float OrbitBody::FreeBeside(Vector3 target, Vector3 wanted) const {
  constexpr int Steps = 3;
  constexpr float NearerPerMetre = 1.5f;
  float nearest = Vector3::Distance(target, wanted);
  if (SideSight == 0) return nearest;
  const Vector3 aside = Vector3::Cross(Vector3::Up(), wanted - target).Normalized();
  for (int step = 1; step <= Steps; ++step) {
    const float by = SideSight * step / Steps;
    for (const Vector3 place : {wanted + aside * by, wanted - aside * by}) {
      const std::optional<float> free = FreeWay(target, place, ObstacleRadius);
      const float allowed = free.value_or(INFINITY) + by * NearerPerMetre;
      if (allowed >= nearest || IsPost(target, place, *free)) continue;
      if (FreeWay(target + Vector3{0, OverMetres, 0}, place, ObstacleRadius)) nearest = allowed;
    }
  }
  return nearest;
}

bool OrbitBody::IsPost(Vector3 target, Vector3 wanted, float free) const {
  const float whole = Vector3::Distance(target, wanted);
  return free < whole - DetourMetres &&
         IsSlim(target, Vector3::Lerp(target, wanted, free / whole), wanted);
}

bool OrbitBody::IsSlim(Vector3 target, Vector3 obstacle, Vector3 wanted) const {
  const Vector3 aside = Vector3::Cross(Vector3::Up(), wanted - target).Normalized() * DetourMetres;
  const auto isOpen = [&](Vector3 by) {
    const Vector3 way[] = {target, obstacle + by, wanted + by, wanted};
    const auto isBarred = [&](Vector3 from, Vector3 to) {
      return FreeWay(from, to, ObstacleRadius / 2).has_value();
    };
    return std::ranges::adjacent_find(way, isBarred) == std::end(way);
  };
  return isOpen(aside) && isOpen(-aside);
}

void OrbitBody::Adopt(const CameraShot& shot) {
  if (!shot.Follow) return;
  const Vector3 feet = shot.Follow->Position();
  const Vector3 target = shot.LookAt ? shot.LookAt->Position() : feet;
  const Vector3 toTarget = target - shot.Position;
  const bool isAside = toTarget.WithY(0).Length() > NearestMetres;
  const Vector3 view = isAside ? toTarget : shot.Rotation * Vector3::Forward();
  _heading = std::atan2(view.X, view.Z) * Math::ToDegrees;
  XAxis = 0;
  _lookAside.Restart();

  // The place between the rings that looks down as steeply; a wall may have shortened the way.
  const float steepness = std::atan2(-view.Y, view.WithY(0).Length());
  float low = 0, high = 1;
  for (int i = 0; i < 16; ++i) {
    YAxis = (low + high) / 2;
    const Orbit ring = RingAt(YAxis);
    (std::atan2(feet.Y + ring.Height - target.Y, ring.Radius) < steepness ? low : high) = YAxis;
  }
}

}  // namespace Zorvan
