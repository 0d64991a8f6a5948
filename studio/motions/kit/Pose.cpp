/*
 * Turns hand, foot and body targets into joint rotations. The builder methods return changed
 * copies; `Right` and `Left` convert a `Reach` to joint angles at once, while steps stay targets
 * until `Solve`, because the legs depend on where the hips end up. `Solve` works only on right
 * limbs: it runs once on the pose and once on its mirror image, then reflects the second result
 * onto the left.
 */
#include "studio/motions/kit/Pose.h"

#include <algorithm>
#include <numbers>

namespace Zorvan::Studio::Acting {

using namespace Tailoring;

namespace {

Quaternion Euler(Vector3 degrees) {
  return Quaternion::FromEuler(degrees);
}

// The directions of a limb's two bones, whose joint bulges towards `pole`.
std::pair<Vector3, Vector3> Fold(Vector3 span, float upper, float lower, Vector3 pole) {
  // Stopping just short of full stretch keeps a slight bend, and the lower bound keeps the
  // division below away from zero.
  const float length = std::clamp(span.Length(), .05f, (upper + lower) * .9995f);
  const Vector3 along = span.Normalized();
  // By the law of cosines, this is how far along the span the joint lies. With both bones .25 and
  // a span of .4 it is .2, and the joint bulges sqrt(.0625 - .04) = .15 to the side.
  const float run = (length * length + upper * upper - lower * lower) / (2 * length);
  const Vector3 joint = along * run + Vector3::ProjectOnPlane(pole, along).Normalized() *
                                          std::sqrt(std::max(upper * upper - run * run, 0.f));
  return {joint.Normalized(), (along * length - joint).Normalized()};
}

Pose::Arm Reaching(const Reach& reach) {
  // Measured from the shoulder at rest, not from where the chest has moved it, so a bent back
  // carries the whole arm along.
  const Vector3 span = reach.At - BindPose()[UpperArm].At;
  const auto [upper, lower] = Fold(span, UpperArmLength, LowerArmLength, reach.Elbow);
  const Vector3 hinge = Vector3::Cross(span, reach.Elbow).Normalized();
  // With these two axes the bone's own X runs along the upper arm and its Y along the elbow's
  // hinge, which is why the elbow can be a single angle about Y.
  const Quaternion shoulder = Quaternion::LookRotation(Vector3::Cross(upper, hinge), hinge);
  const float elbow = Vector3::Angle(upper, lower);

  const Vector3 fingers = reach.Fingers == Vector3{} ? lower : reach.Fingers.Normalized();
  const Vector3 back = Vector3::ProjectOnPlane(-reach.Palm, fingers).Normalized();
  const Quaternion hand = Quaternion::LookRotation(Vector3::Cross(fingers, back), back);
  // The wrist is stored relative to the forearm, so the elbow term must match the one `PoseArm`
  // gives the lower arm.
  return {shoulder, (shoulder * Euler({0, -elbow, 0})).Inverse() * hand, elbow, reach.Hand};
}

// The next two pose the right side; the left is the right of the mirrored pose.
void PoseArm(const Pose::Arm& arm, Frames& local) {
  // Blending poses number by number leaves quaternions that are not of unit length, hence the
  // normalizing here and at the wrist.
  local[UpperArm].Turn = arm.Shoulder.Normalized();
  local[LowerArm].Turn = Euler({0, -arm.Elbow, 0});
  local[Hand].Turn = arm.Wrist.Normalized();
  const Grip& grip = arm.Hand;
  // Below zero the thumb stretches away on one axis instead of curling: at -.7 it turns by -38.5
  // degrees about Y.
  local[Thumb].Turn = Euler(grip.Thumb * (grip.Thumb > 0 ? Vector3{62, 20, 0} : Vector3{0, 55, 0}));
  const auto curl = [&](Bone first, float amount, float fan) {
    // The fan fades as a finger curls. In `Victory` the straight index finger gets -12 * 1.6 =
    // -19.2 degrees, while the fully curled ring finger gets none.
    local[first].Turn = Euler({0, fan * grip.Spread * (1 - amount), -82 * amount});
    local[first + 1].Turn = Euler({0, 0, -95 * amount});
  };
  curl(Index1, grip.Index, -12);
  curl(Middle1, grip.Middle, 7);
  curl(Ring1, grip.Ring, 16);
}

// Reads the hips from `local`, so these must be set first. The foot's target does not move with
// them; the thigh and shin make up the difference.
void PoseLeg(const Step& step, Frames& local) {
  const Frame& hips = local[Hips];
  const Quaternion foot = Euler(step.Turn);
  const Vector3 span = BindPose()[Foot].At + step.At - hips * local[UpperLeg].At;
  // For a leg that hangs down this points where the foot faces, so the knee follows the toes.
  const Vector3 knee = Vector3::Cross(span, foot * Out).Normalized();
  const auto [upper, lower] = Fold(span, UpperLegLength, LowerLegLength, knee);
  const Vector3 hinge = Vector3::Cross(knee, span).Normalized();
  const Quaternion thigh = Quaternion::LookRotation(Vector3::Cross(upper, hinge), -upper);
  const Quaternion shin = Quaternion::LookRotation(Vector3::Cross(lower, hinge), -lower);
  local[UpperLeg].Turn = hips.Turn.Inverse() * thigh;
  local[LowerLeg].Turn = thigh.Inverse() * shin;
  // Undoing the shin's turn leaves the foot at exactly the angle the step asks for, however the
  // leg is bent.
  local[Foot].Turn = shin.Inverse() * foot;
}

Frames SolveRightSide(const Pose& pose) {
  Frames local = RestPose();
  local[Hips] = {local[Hips].At + pose.Shift, Euler(pose.HipsTurn)};
  local[Spine].Turn = local[Chest].Turn = Euler(pose.BackTurn / 2);
  local[Neck].Turn = Euler(pose.HeadTurn * .35f);
  local[Head].Turn = Euler(pose.HeadTurn * .65f);
  PoseArm(pose.RightArm, local);
  PoseLeg(pose.RightStep, local);
  return local;
}

template <class T>
Pose With(Pose pose, T Pose::*member, const T& value) {
  pose.*member = value;
  return pose;
}

}  // namespace

Pose Pose::Move(Vector3 hipsFromRest) const {
  return With(*this, &Pose::Shift, hipsFromRest);
}

Pose Pose::Turn(Vector3 hips) const {
  return With(*this, &Pose::HipsTurn, hips);
}

Pose Pose::Bend(Vector3 back) const {
  return With(*this, &Pose::BackTurn, back);
}

Pose Pose::Look(Vector3 head) const {
  return With(*this, &Pose::HeadTurn, head);
}

Pose Pose::Right(const Reach& reach) const {
  return With(*this, &Pose::RightArm, Reaching(reach));
}

Pose Pose::Left(const Reach& reach) const {
  return With(*this, &Pose::LeftArm, Reaching(reach));
}

Pose Pose::RightFoot(Step step) const {
  return With(*this, &Pose::RightStep, step);
}

Pose Pose::LeftFoot(Step step) const {
  return With(*this, &Pose::LeftStep, step);
}

Pose Pose::Face(Expression expression) const {
  return With(*this, &Pose::Mood, expression);
}

Pose Pose::Mirrored() const {
  // Reflecting left and right keeps nodding and reverses turning and tilting: {10, 20, 8} becomes
  // {10, -20, -8}.
  const auto flip = [](Vector3 turn) { return Vector3{turn.X, -turn.Y, -turn.Z}; };
  return {Tailoring::Mirrored(Shift),
          flip(HipsTurn),
          flip(BackTurn),
          flip(HeadTurn),
          LeftArm,
          RightArm,
          LeftStep,
          RightStep,
          Mood};
}

Frames Pose::Solve() const {
  Frames local = SolveRightSide(*this);
  const Frames mirrored = SolveRightSide(Mirrored());
  // Relies on the right limbs' bones lying in one unbroken run from `UpperArm` to `Foot`. Hips,
  // back and head keep the result of the first solve.
  for (int bone = UpperArm; bone <= Foot; ++bone) {
    local[Opposite(bone)].Turn = Tailoring::Mirrored(mirrored[bone].Turn);
  }
  return local;
}

Pose Standing() {
  return Pose{}.Move({0, -.003, 0}).Arms(Hanging).Feet({{.01, 0, 0}, {0, 7, 0}});
}

}  // namespace Zorvan::Studio::Acting
