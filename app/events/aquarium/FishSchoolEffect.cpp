/*
 * Simulates a school of small fish and draws it with one instanced call per material. Play
 * scatters the members around the target; each frame then turns the school, lets each member chase
 * its own moving place and collects the poses for drawing. Without a camera in range the frame is
 * skipped, and the school stands still until one is near.
 */
#include "app/events/aquarium/FishSchoolEffect.h"

#include <algorithm>
#include <cmath>

#include "engine/core/App.h"
#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Instancing.h"

namespace Zorvan {

namespace {

constexpr float RoundsDegrees = 14;  // a second, of the whole school
constexpr float Eagerness = 1.1f;    // metres a second for each metre that it lags behind
constexpr float TurnSeconds = 0.45f;
constexpr float TailDegrees = 9;

}  // namespace

void FishSchoolEffect::OnFirstFrame() {
  _body->SetEnabled(false);
  if (*_playsOnStart && !IsPlaying()) Play();
}

void FishSchoolEffect::Play() {
  // A negative count becomes an empty school, which also means that IsPlaying stays false.
  _school.Resize(std::max<int>(*_count, 0));
  for (Member& member : _school) {
    member.Place = Random::InsideUnitSphere();
    member.Position = PlaceOf(member);
    member.Velocity = _target->Forward() * MinSpeed;
    member.Phase = Random::Range(0.f, 360.f);
    // A Scale of 0.5 with a ScaleBias of 3 gives sizes from 0.5 to 1.5; a bias below 1 counts as
    // 1.
    member.Scale = Scale * Random::Range(1.f, std::max(ScaleBias, 1.f));
  }
}

void FishSchoolEffect::OnEachFrame() {
  if (_school.empty() || !HasViewer()) return;
  // After a long frame the school moves on by a tenth of a second at most, or the fish would leap.
  const float seconds = std::min(App::Current().Time().Delta(), 0.1f);
  _turn = Math::Repeat(_turn + RoundsDegrees * seconds, 360);
  _poses.clear();
  for (Member& member : _school) {
    Swim(member, seconds);
    _poses.push_back(Pose(member));
  }
  const auto& materials = _body->SharedMaterials();
  for (int i = 0; i < std::ssize(materials); ++i) {
    DrawInstanced({.Mesh = _body->GetMesh(),
                   .SubMesh = i,
                   .Material = materials[i],
                   .Properties = &_body->Properties(),
                   .Layer = Owner()->Layer},
                  _poses);
  }
}

bool FishSchoolEffect::HasViewer() const {
  const Camera* viewer = Camera::Main();
  return viewer && Vector3::Distance(viewer->Owner()->Position(), _target->Position()) < *_seenFrom;
}

Vector3 FishSchoolEffect::PlaceOf(const Member& member) const {
  const Vector3 place = Quaternion::FromAxisAngle(Vector3::Up(), _turn).Rotate(member.Place);
  // Half the range, because the ball of places is 2 across: a range of 4 reaches 2 to either side.
  return _target->Position() + SpawnOffset + Vector3::Scale(place, SpawnRange / 2);
}

void FishSchoolEffect::Swim(Member& member, float seconds) const {
  const Vector3 way = PlaceOf(member) - member.Position;
  // By default, 1 metre behind gives 1.1 metres a second, 0.1 metre is raised to 0.25 and 3 metres
  // is held at 2. The inner max is needed because std::clamp must not get an upper bound below the
  // lower.
  const float speed = std::clamp(way.Length() * Eagerness, MinSpeed, std::max(MinSpeed, MaxSpeed));
  // At its place it goes on with the others rather than turn about.
  const Vector3 ahead = (way + member.Velocity.Normalized() * 0.35f).Normalized();
  // A frame of 0.045 seconds takes a tenth of the way to the wanted velocity; the clamp keeps a
  // long step from overshooting it.
  member.Velocity += (ahead * speed - member.Velocity) * Math::Clamp01(seconds / TurnSeconds);
  member.Position += member.Velocity * seconds;
  // In degrees: at a wanted speed of 1 the phase gains 1000 a second, nearly three beats.
  member.Phase = Math::Repeat(member.Phase + seconds * (500 + speed * 500), 360);
}

Matrix4 FishSchoolEffect::Pose(const Member& member) const {
  // Small fish hardly ever point up or down.
  const Vector3 ahead = member.Velocity.WithY(member.Velocity.Y * 0.5f);
  const float tail = std::sin(member.Phase * Math::ToRadians) * TailDegrees;
  // A fish that hardly moves has no direction to look in, so it gets the default rotation.
  const Quaternion facing =
      ahead.Length() > 0.001f ? Quaternion::LookRotation(ahead) : Quaternion();
  return Matrix4::TRS(member.Position, facing * Quaternion::FromEuler({0, tail, 0}),
                      Vector3::One() * member.Scale);
}

}  // namespace Zorvan
