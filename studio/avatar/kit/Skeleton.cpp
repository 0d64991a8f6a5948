/*
 * Builds the tables of bones and attach points from their middle and right-hand rows, and works
 * out where each bone stands. RestPose puts every offset in its parent's space, InModelSpace
 * chains such frames from the hips outwards, and BindPose does so with the upper arms lowered. A
 * row's place in the bone table is its index in Bone, so the rows and the enum must keep the same
 * order.
 */
#include "studio/avatar/kit/Skeleton.h"

#include <stdexcept>
#include <vector>

namespace Zorvan::Studio::Tailoring {

namespace {

std::vector<Joint> WithLeftSide(std::vector<Joint> joints) {
  for (size_t i = 0, count = joints.size(); i < count; ++i) {
    // A copy, because push_back can move the storage. The left bones land where Opposite looks for
    // them: with 18 rows, upper_arm_R at 5 gets its twin at 18, which is 5 + SideBones.
    Joint left = joints[i];
    if (!left.Name.ends_with("_R")) continue;
    left.Name.back() = 'L';
    joints.push_back({left.Name, Opposite(left.Parent), Mirrored(left.Offset)});
  }
  return joints;
}

}  // namespace

std::span<const Joint> Joints() {
  static const auto joints = WithLeftSide({
      {"hips", -1, {0, .66, 0}},
      {"spine", Hips, {0, .11, 0}},
      {"chest", Spine, {0, .11, 0}},
      {"neck", Chest, {0, .135, 0}},
      {"head", Neck, {0, .055, 0}},
      {"upper_arm_R", Chest, {.108, .078, 0}},
      {"lower_arm_R", UpperArm, {UpperArmLength, 0, 0}},
      {"hand_R", LowerArm, {LowerArmLength, 0, 0}},
      {"thumb_R", Hand, {.022, -.004, .018}},
      {"index_1_R", Hand, {.064, 0, .024}},
      {"index_2_R", Index1, {.025, 0, 0}},
      {"middle_1_R", Hand, {.067, 0, .007}},
      {"middle_2_R", Middle1, {.026, 0, 0}},
      {"ring_1_R", Hand, {.063, 0, -.017}},
      {"ring_2_R", Ring1, {.023, 0, 0}},
      {"upper_leg_R", Hips, {.068, -.04, 0}},
      {"lower_leg_R", UpperLeg, {0, -UpperLegLength, 0}},
      {"foot_R", LowerLeg, {0, -LowerLegLength, 0}},
  });
  return joints;
}

std::span<const Joint> AttachPoints() {
  static const auto points = WithLeftSide({
      {"back_attach", Chest, {0, 0, -.1}},
      {"neck_attach", Chest, {0, .14, 0}},
      {"waist_attach", Hips, {0, .03, 0}},
      {"head_attach", Head, {0, .36, 0}},
      {"eye_attach", Head, {0, .103, .18}},
      {"mouth_attach", Head, {0, .033, .165}},
      {"mask_attach", Head, {0, .1, .19}},
      {"ear_attach_R", Head, {.19, .065, .005}},
      {"hand_attach_R", Hand, {.062, -.024, 0}},
      {"wrist_attach_R", LowerArm, {.15, 0, 0}},
      {"backhand_attach_R", Hand, {.035, .02, 0}},
      {"ankle_attach_R", LowerLeg, {0, -.21, 0}},
  });
  return points;
}

const Joint& AttachPoint(std::string_view name) {
  for (const Joint& point : AttachPoints()) {
    if (point.Name == name) return point;
  }
  throw std::invalid_argument("There is no attach point " + std::string(name));
}

std::string PathOf(int bone) {
  const Joint& joint = Joints()[bone];
  return joint.Parent < 0 ? joint.Name : PathOf(joint.Parent) + "/" + joint.Name;
}

Frames RestPose() {
  Frames local;
  for (int bone = 0; bone < BoneCount; ++bone) local[bone].At = Joints()[bone].Offset;
  return local;
}

Frames InModelSpace(Frames local) {
  for (int bone = 1; bone < BoneCount; ++bone) {
    // Parents have lower indices, so the parent's frame is already in model space here.
    local[bone] = local[Joints()[bone].Parent] * local[bone];
  }
  return local;
}

const Frames& BindPose() {
  static const Frames frames = [] {
    Frames local = RestPose();
    // The forearm, hand and fingers follow through their parents, so only the upper arm is turned.
    local[UpperArm].Turn = Quaternion::FromEuler({0, 0, -45});
    local[Opposite(UpperArm)].Turn = Mirrored(local[UpperArm].Turn);
    return InModelSpace(local);
  }();
  return frames;
}

Frame Hanging(Bone bone) {
  // The quarter turn about z takes -y to the bone's +x, along which a right arm runs.
  return BindPose()[bone] * Frame{.Turn = Quaternion::FromEuler({0, 0, 90})};
}

}  // namespace Zorvan::Studio::Tailoring
