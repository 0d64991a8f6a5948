/*
 * Swings chains of bones behind the motion of their object, ruled by stiffness, drag, gravity and
 * balls that push them away. Advance first moves the joints along with the center, then collects
 * the balls once, and then runs up to three steps in which Swing treats each joint. Parents stand
 * before their children in _joints, so Swing can use the pose that the parent got in the same
 * step. While _isResting is set, Swing starts a joint anew from its rest direction.
 */
#include "engine/animation/SpringBone.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/AnimationSystem.h"
#include "engine/animation/Animator.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

// The settings are those of a simulation with this many steps a second.
constexpr float StepsPerSecond = 60;
constexpr float LongestStep = 1 / 50.0f;
constexpr int MostSteps = 3;
constexpr float LastBoneMetres = 0.07f;
// People here run faster than their legs suggest; with the whole headwind their hair would lie
// flat.
constexpr float FeltShareOfTravel = 0.2f;
// A longer way in one frame is a warp.
constexpr float LongestTravel = 2;
// Each joint may touch each of them; a figure has a dozen.
constexpr std::size_t MostBalls = 100;

}  // namespace

void SpringBone::OnEnabled() {
  AnimationSystem::Current().SpringBones.Add(this);
}

void SpringBone::OnDisabled() {
  Rest();
  AnimationSystem::Current().SpringBones.Remove(this);
}

void SpringBone::Advance(float seconds) {
  // The joints are looked up once, at the first Advance, and the rotations found then count as
  // rest.
  if (!std::exchange(_hasJoints, true)) FindJoints();
  if (_animator && !_animator->IsWatchedClosely()) return Rest();
  if (seconds <= 0) return;
  FollowCenter();
  CollectBalls();
  // A frame of 0.035 s gives 2 steps of 0.0175 s; one of 0.1 s is cut to 3 steps of 0.02 s, and
  // the other 0.04 s are dropped.
  const int steps = std::min<int>(std::ceil(seconds / LongestStep), MostSteps);
  const float step = std::min(seconds / steps, LongestStep);
  // DragForce is the loss in 1/60 s, and the power fits it to the step: with 0.4, a step of 1/120
  // s keeps about 0.775 of the speed, and two of them keep 0.6.
  const float keptSpeed = std::pow(1 - std::clamp(DragForce, 0.0f, 1.0f), step * StepsPerSecond);
  const float scale = Owner()->WorldScale().Y;
  for (int i = 0; i < steps; ++i) {
    for (Joint& joint : _joints) {
      if (joint.Bone && joint.Bone->Parent()) Swing(joint, step, keptSpeed, scale);
    }
    // Cleared only after a whole round, for each joint must see the flag to start from rest.
    _isResting = false;
  }
}

void SpringBone::FindJoints() {
  _animator = GetInParents<Animator>();
  for (const Ref<SceneObject>& root : RootBones) {
    if (root) AddJoints(*root, -1);
  }
}

void SpringBone::AddJoints(SceneObject& bone, int parent) {
  // The last bone goes on the way that leads to it.
  const Vector3 onward = bone.LocalRotation().Inverse() * bone.LocalPosition().Normalized();
  const Vector3 tip =
      bone.Children().empty() ? onward * LastBoneMetres : bone.Children().front()->LocalPosition();
  const int index = _joints.size();
  const bool hasRoom = _joints.Add(
      {.Bone = &bone, .Parent = parent, .RestRotation = bone.LocalRotation(), .Tip = tip});
  if (!hasRoom) return;
  for (SceneObject* child : bone.Children()) AddJoints(*child, index);
}

void SpringBone::Rest() {
  if (std::exchange(_isResting, true)) return;
  for (Joint& joint : _joints) {
    if (joint.Bone) joint.Bone->SetLocalRotation(joint.RestRotation);
  }
}

void SpringBone::FollowCenter() {
  const SceneObject& center = Center ? *Center : *Owner();
  const Vector3 from = std::exchange(_centerPosition, center.Position());
  const Vector3 travel = _centerPosition - from;
  if (travel.Length() > LongestTravel) return Rest();
  if (!Center) {
    // Carried along for four fifths of the way: of 0.1 travelled, a joint moves 0.08 at once and
    // lags by 0.02.
    for (Joint& joint : _joints) joint.Place += travel * (1 - FeltShareOfTravel);
    return;
  }
  const Quaternion before = std::exchange(_centerRotation, center.Rotation());
  const Quaternion turn = _centerRotation * before.Inverse();
  for (Joint& joint : _joints) {
    // The whole motion of the center, its turn included, is passed on to the joints, so only
    // motion relative to it makes them swing.
    joint.Place = _centerPosition + turn * (joint.Place - from);
    joint.Velocity = turn * joint.Velocity;
  }
}

void SpringBone::CollectBalls() {
  _balls.clear();
  for (const Ref<SpringBoneColliderGroup>& group : ColliderGroups) {
    if (!group) continue;
    const SceneObject& bone = *group->Owner();
    const float scale = bone.TransformVector(Vector3::Up()).Length();
    for (const SpringBoneColliderGroup::Sphere& sphere : group->Colliders) {
      if (_balls.size() == MostBalls) return;
      // With HitRadius added here, Swing can test the end of a joint as a mere point.
      _balls.push_back({bone.TransformPoint(sphere.Offset), (sphere.Radius + HitRadius) * scale});
    }
  }
}

void SpringBone::Swing(Joint& joint, float seconds, float keptSpeed, float scale) {
  SceneObject& bone = *joint.Bone;
  // Along a chain the poses are known already; asking the scene would work them out again.
  const Joint* parent = joint.Parent < 0 ? nullptr : &_joints.begin()[joint.Parent];
  const Quaternion above = parent ? parent->Rotation : bone.Parent()->Rotation();
  joint.Position = parent ? parent->Position + above * (bone.LocalPosition() * scale)
                          : bone.Parent()->TransformPoint(bone.LocalPosition());
  const Quaternion atRest = above * joint.RestRotation;
  const Vector3 restDirection = atRest * joint.Tip.Normalized();
  const float length = joint.Tip.Length() * scale;
  const auto atLength = [&](Vector3 point) {
    return joint.Position + (point - joint.Position).Normalized() * length;
  };
  if (_isResting) {
    joint.Place = joint.Position + restDirection * length;
    joint.Velocity = {};
  }

  const Vector3 pull = (restDirection * StiffnessForce + GravityDir * GravityPower) * scale;
  const Vector3 velocity = joint.Velocity * keptSpeed + pull * (seconds * StepsPerSecond);
  Vector3 place = atLength(joint.Place + velocity * seconds);
  for (const Ball& ball : _balls) {
    const Vector3 away = place - ball.Center;
    if (away.SqrLength() >= ball.Radius * ball.Radius) continue;
    place = atLength(ball.Center + away.Normalized() * ball.Radius);
  }
  // Taken from the way really gone, so speed that a ball or the bone's length held back is lost.
  // Advance has ruled out zero seconds.
  joint.Velocity = (place - joint.Place) / seconds;
  joint.Place = place;

  joint.Rotation = Quaternion::FromToRotation(restDirection, place - joint.Position) * atRest;
  // Children read joint.Rotation, which is in the world, in the same step; the bone itself takes
  // the rotation relative to its parent.
  bone.SetLocalRotation(above.Inverse() * joint.Rotation);
}

}  // namespace Zorvan
