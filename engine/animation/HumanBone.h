#pragma once

// The bones of a person by their role. A model has them when its bones bear the usual names:
// "hips", and below it "spine", "head", "upper_arm_L", "lower_leg_R" and so on.
//
//   SceneObject* head = animator->Bone(HumanBone::Head);

#include <string_view>

namespace Zorvan {

// A limb's three bones follow each other.
enum class HumanBone {
  Hips,
  Spine,
  Chest,
  Neck,
  Head,
  LeftUpperArm,
  LeftLowerArm,
  LeftHand,
  RightUpperArm,
  RightLowerArm,
  RightHand,
  LeftUpperLeg,
  LeftLowerLeg,
  LeftFoot,
  RightUpperLeg,
  RightLowerLeg,
  RightFoot,
  Count
};

constexpr std::string_view NameOf(HumanBone bone) {
  constexpr std::string_view names[] = {
      "hips",        "spine",  "chest",       "neck",        "head",   "upper_arm_L",
      "lower_arm_L", "hand_L", "upper_arm_R", "lower_arm_R", "hand_R", "upper_leg_L",
      "lower_leg_L", "foot_L", "upper_leg_R", "lower_leg_R", "foot_R"};
  return names[static_cast<int>(bone)];
}

}  // namespace Zorvan
