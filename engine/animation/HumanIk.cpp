/*
 * Bends arms and legs so that their ends reach goals in the world. Goal hands out a limb's goal,
 * filled from the animated pose at the first request, and Solve then turns the bones of the limbs
 * that were asked for. Both read the joints from the scene, so the clips' pose must be on the
 * bones before either call.
 */
#include "engine/animation/HumanIk.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

struct Limb {
  SceneObject *Upper, *Lower, *End;
};

std::optional<Limb> FindLimb(Animator& animator, IkLimb limb) {
  // Counts on the order of both enums: RightFoot is 3, so its upper bone is 5 + 3 * 3 = 14,
  // RightUpperLeg.
  const int upper = static_cast<int>(HumanBone::LeftUpperArm) + 3 * static_cast<int>(limb);
  const auto bone = [&](int down) { return animator.Bone(static_cast<HumanBone>(upper + down)); };
  if (!bone(0) || !bone(1) || !bone(2)) return std::nullopt;
  return Limb{bone(0), bone(1), bone(2)};
}

void Point(SceneObject& bone, const SceneObject& child, Vector3 at) {
  const Vector3 origin = bone.Position();
  bone.SetRotation(Quaternion::FromToRotation(child.Position() - origin, at - origin) *
                   bone.Rotation());
}

// Where the middle joint must be for the limb to end at the target, or to stretch towards it.
Vector3 MiddleJoint(const Limb& limb, Vector3 target, Vector3 bendSide) {
  const Vector3 root = limb.Upper->Position();
  const float upper = Vector3::Distance(root, limb.Lower->Position());
  const float lower = Vector3::Distance(limb.Lower->Position(), limb.End->Position());
  const float span = std::max(std::min(Vector3::Distance(root, target), upper + lower), 0.001f);
  // The law of cosines gives how far along the line to the target the joint lies: bones of 0.5
  // each and a span of 0.6 give 0.3 along and 0.4 aside. The clamp keeps the square root below
  // from getting a negative number when the target is too near for the bones.
  const float along =
      std::clamp((span * span + upper * upper - lower * lower) / (2 * span), -upper, upper);
  const Vector3 direction = (target - root).Normalized();
  const Vector3 aside = Vector3::ProjectOnPlane(bendSide, direction).Normalized();
  return root + direction * along + aside * std::sqrt(upper * upper - along * along);
}

void Bend(const Limb& limb, const IkGoal& goal, Vector3 naturalSide) {
  // Taken before the bones above turn and carry the end with them; with no rotation weight the end
  // gets this back.
  const Quaternion animated = limb.End->Rotation();
  if (goal.PositionWeight > 0) {
    const Vector3 root = limb.Upper->Position(), end = limb.End->Position();
    const Vector3 target = Vector3::Lerp(end, goal.Position, std::min(goal.PositionWeight, 1.0f));
    const Vector3 hint = Vector3::Lerp(limb.Lower->Position(), goal.Hint, goal.HintWeight);
    // A straight limb does not tell which way it bends.
    const Vector3 side = Vector3::ProjectOnPlane(hint - root, end - root) + naturalSide * 0.002f;
    Point(*limb.Upper, *limb.Lower, MiddleJoint(limb, target, side));
    // Reads the joints as the turn of the upper bone has left them, so it must come second.
    Point(*limb.Lower, *limb.End, target);
  }
  limb.End->SetRotation(Quaternion::Slerp(animated, goal.Rotation, goal.RotationWeight));
}

}  // namespace

IkGoal& HumanIk::Goal(IkLimb which) {
  IkGoal& goal = _goals[static_cast<int>(which)];
  if (std::exchange(_isAsked[static_cast<int>(which)], true)) return goal;
  if (const std::optional<Limb> limb = FindLimb(_animator, which)) {
    goal = {.Position = limb->End->Position(),
            .Rotation = limb->End->Rotation(),
            .Hint = limb->Lower->Position()};
  }
  return goal;
}

void HumanIk::Solve() {
  for (std::size_t i = 0; i < _goals.size(); ++i) {
    const IkLimb which = static_cast<IkLimb>(i);
    const std::optional<Limb> limb = _isAsked[i] ? FindLimb(_animator, which) : std::nullopt;
    if (!limb) continue;
    const Vector3 forward = _animator.Owner()->Forward();
    // Without a hint, straight knees bend forwards and straight elbows backwards.
    Bend(*limb, _goals[i], which >= IkLimb::LeftFoot ? forward : -forward);
  }
}

}  // namespace Zorvan
