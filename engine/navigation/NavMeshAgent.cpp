/*
 * Walks agents along the corners that NavMesh finds, one step in each Navigation phase. Crowd
 * calls Advance, which plans again if needed, picks the speed and has Walk use up corners from the
 * front, with GivingWay bending the step around others. _plannedAt holds where the path expects
 * the feet; whoever moves the object elsewhere thereby causes a new plan. Positions here are those
 * of the feet, BaseOffset below the object.
 */
#include "engine/navigation/NavMeshAgent.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshObstacle.h"

namespace Zorvan {

namespace {

constexpr float AgentHeight = 1.5f;
// The mesh tells where its edges are only for short moves.
constexpr float LongestStride = 0.5f;
// Enough for moves of 200 units; beyond that the strides grow longer instead.
constexpr float MostStrides = 400;

float LevelDistance(Vector3 a, Vector3 b) {
  return (a - b).WithY(0).Length();
}

}  // namespace

// Holds plain pointers to the enabled agents: OnEnabled adds them and OnDisabled must take them
// out.
struct NavMeshAgent::Crowd {
  Crowd() {
    App::Current().OnPhase(FramePhase::Navigation, [this] {
      const float seconds = App::Current().Time().Delta();
      // Agents must not be added or removed during this loop, which would invalidate its
      // iterators.
      for (NavMeshAgent* agent : Agents) {
        // Advance divides by the seconds, so a frame without time is left out.
        if (!agent->IsDestroyed() && seconds > 0) agent->Advance(seconds);
      }
    });
  }
  static Crowd& Current() {
    static AppStatic<Crowd> crowd;
    return *crowd;
  }

  std::vector<NavMeshAgent*> Agents;
};

void NavMeshAgent::OnEnabled() {
  Crowd::Current().Agents.push_back(this);
}

void NavMeshAgent::OnDisabled() {
  std::erase(Crowd::Current().Agents, this);
  ResetPath();
}

Vector3 NavMeshAgent::Feet() const {
  return Owner()->Position() - Vector3::Up() * BaseOffset;
}

void NavMeshAgent::PlaceFeet(Vector3 feet) {
  Owner()->SetPosition(feet + Vector3::Up() * BaseOffset);
}

// _wanted keeps the place asked for, not the path's end, so that later plans still aim at it.
void NavMeshAgent::SetDestination(Vector3 destination) {
  if (!destination.IsFinite()) return;
  _wanted = destination;
  Plan();
}

void NavMeshAgent::Plan() {
  _plannedAt = Feet();
  _plannedMask = AreaMask;
  const auto mesh = NavMesh::Near(_plannedAt);
  // Without a mesh nearby, the path is one straight line to the goal.
  _corners = mesh ? mesh->FindPath(_plannedAt, _wanted, AreaMask).Corners : std::vector{_wanted};
}

void NavMeshAgent::ResetPath() {
  _corners.clear();
  _velocity = {};
}

Vector3 NavMeshAgent::Destination() const {
  return HasPath() ? _corners.back() : Feet();
}

float NavMeshAgent::RemainingDistance() const {
  float distance = 0;
  Vector3 from = Feet();
  // Heights don't count: corners 3 and then 4 further on the level make 7.
  for (const Vector3& corner : _corners)
    distance += LevelDistance(std::exchange(from, corner), corner);
  return distance;
}

// A slide from the place to itself only finds its ground. Off the mesh the object is put exactly
// where asked, and the result is false.
bool NavMeshAgent::Warp(Vector3 position) {
  if (!position.IsFinite()) return false;
  ResetPath();
  const auto mesh = NavMesh::Near(position);
  const auto ground = mesh ? mesh->Slide(position, position, AreaMask) : std::nullopt;
  PlaceFeet(ground.value_or(position));
  return ground.has_value();
}

void NavMeshAgent::Move(Vector3 offset) {
  if (!IsActiveAndEnabled() || !offset.IsFinite()) return;
  Vector3 feet = Feet();
  const auto mesh = NavMesh::Near(feet);
  // An offset of 1.2 makes 3 strides of 0.4; no offset still makes one, so the division below is
  // never by zero.
  const float strides = std::clamp(std::ceil(offset.Length() / LongestStride), 1.0f, MostStrides);
  for (float stride = 0; stride < strides; ++stride) {
    const Vector3 next = feet + offset / strides;
    feet = mesh ? mesh->Slide(feet, next, AreaMask).value_or(feet) : next;
  }
  PlaceFeet(feet);
}

void NavMeshAgent::Advance(float seconds) {
  // Somebody else may have moved it.
  if (HasPath() && (Vector3::Distance(Feet(), _plannedAt) > 0.001f || AreaMask != _plannedMask))
    Plan();
  const float left = RemainingDistance() - StoppingDistance;
  // Without a stopping distance it goes on even at 0 left, since Walk must still take the last
  // corner for the path to end.
  if (!HasPath() || IsStopped || (left <= 0 && StoppingDistance > 0)) {
    _velocity = {};
    return;
  }
  const Vector3 from = Feet();
  // From a standstill, an acceleration of 8 gives a speed of 0.4 after 0.05 seconds. A negative
  // Speed counts as 0.
  const float speed =
      std::clamp(_velocity.Length() + Acceleration * seconds, 0.f, std::max(Speed, 0.f));
  // A hair further, so that rounding leaves it within its stopping distance.
  Walk(std::min(speed * seconds, left + 0.001f));

  const Vector3 moved = Feet() - from;
  const bool hasArrived = RemainingDistance() <= StoppingDistance;
  // Measured from the real move, so one that was held up has to gain speed again.
  _velocity = hasArrived ? Vector3{} : moved / seconds;
  if (!UpdateRotation || moved.WithY(0).Length() < 0.0001f) return;
  const Quaternion ahead = Quaternion::LookRotation(moved.WithY(0));
  Owner()->SetRotation(
      Quaternion::RotateTowards(Owner()->Rotation(), ahead, AngularSpeed * seconds));
}

void NavMeshAgent::Walk(float distance) {
  const Vector3 from = Feet();
  const auto mesh = NavMesh::Near(from);
  Vector3 to = from;
  // With 5 to go and corners 3 and then 4 further on, the first is taken and 2 of the next 4
  // remain, a Lerp by 0.5. Corners at no distance are taken too, so that division is never by
  // zero.
  while (HasPath() && LevelDistance(to, _corners[0]) <= distance) {
    distance -= LevelDistance(to, _corners[0]);
    to = _corners[0];
    _corners.erase(_corners.begin());
  }
  if (HasPath()) {
    to = Vector3::Lerp(to, _corners[0], distance / LevelDistance(to, _corners[0]));
    // Between two corners the ground may rise and fall.
    const Vector3 above = mesh && LevelDistance(from, to) < LongestStride ? to.WithY(from.Y) : to;
    const auto ground = mesh ? mesh->SamplePosition(above, AgentHeight, AreaMask) : std::nullopt;
    // Only the height is used, so the step stays on its line.
    if (ground) to.Y = ground->Y;
  }
  // Set before giving way: a step aside then leaves the feet elsewhere, and the next Advance plans
  // from there.
  _plannedAt = to;
  if (const Vector3 aside = AvoidsObstacles && HasPath() ? GivingWay(from, to) : to; aside != to) {
    to = mesh ? mesh->Slide(from, aside, AreaMask).value_or(from) : aside;
  }
  PlaceFeet(to);
}

Vector3 NavMeshAgent::GivingWay(Vector3 from, Vector3 to) const {
  // Each call may rewrite the step, so the next one judges the step as already bent.
  const auto avoid = [&](Vector3 other, float radius, float height) {
    const float clear = Radius + radius;
    const Vector3 way = (to - from).WithY(0), out = (from - other).WithY(0).Normalized();
    if (std::abs(other.Y - from.Y) > height || LevelDistance(to, other) >= clear) return;
    // It could never get round one who stands where it must go.
    if (Vector3::Dot(way, out) >= 0 || LevelDistance(_corners[0], other) < clear) return;
    // Level and at a right angle to the other. Heading 0.1 along Z straight at somebody, out is
    // (0, 0, -1) and round is (-1, 0, 0), so the step becomes 0.1 along -X. The tiny addend picks
    // a side when both are equal.
    const Vector3 round = Vector3::Cross(Vector3::Up(), out);
    to = from + round * (Math::Sign(Vector3::Dot(round, way) + 1e-6f) * way.Length());
  };
  for (const NavMeshObstacle* obstacle : NavMeshObstacle::All()) {
    if (obstacle->IsDestroyed() || obstacle->Owner() == Owner()) continue;
    avoid(obstacle->Owner()->Position(), obstacle->Radius, obstacle->Height);
  }
  for (const NavMeshAgent* other : Crowd::Current().Agents) {
    if (other != this && !other->IsDestroyed()) avoid(other->Feet(), other->Radius, AgentHeight);
  }
  return to;
}

}  // namespace Zorvan
