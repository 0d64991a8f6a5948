#pragma once

// The one skeleton that every avatar part is bound to and every motion moves. The avatar faces +z
// and its right hand is at +x. At rest no bone is turned, which is a T-pose; meshes are modelled
// with the arms lowered, where they mostly are.

#include <array>
#include <span>
#include <string>
#include <string_view>

#include "engine/math/Quaternion.h"

namespace Zorvan::Studio::Tailoring {

// The bones of the left side follow those of the right in the same order.
// clang-format off
enum Bone : int {
  Hips, Spine, Chest, Neck, Head,
  UpperArm, LowerArm, Hand, Thumb, Index1, Index2, Middle1, Middle2, Ring1, Ring2,
  UpperLeg, LowerLeg, Foot,
  SideBones = Foot + 1 - UpperArm,
  BoneCount = Foot + 1 + SideBones
};
// clang-format on

constexpr float UpperArmLength = .175f, LowerArmLength = .16f;
constexpr float UpperLegLength = .27f, LowerLegLength = .265f, AnkleHeight = .085f;
constexpr Vector3 SkullCentre{0, 1.225f, .005f};

constexpr int Opposite(int bone) {
  return bone < UpperArm ? bone : bone <= Foot ? bone + SideBones : bone - SideBones;
}
constexpr Vector3 Mirrored(Vector3 v) {
  return {-v.X, v.Y, v.Z};
}
constexpr Quaternion Mirrored(Quaternion q) {
  return {q.X, -q.Y, -q.Z, q.W};
}

struct Frame {
  Vector3 At;
  Quaternion Turn;

  Vector3 operator*(Vector3 point) const { return At + Turn * point; }
  Frame operator*(const Frame& inner) const { return {*this * inner.At, Turn * inner.Turn}; }
  Frame Inverse() const { return {Turn.Inverse() * -At, Turn.Inverse()}; }
};
using Frames = std::array<Frame, BoneCount>;

struct Joint {
  std::string Name;
  int Parent = -1;
  Vector3 Offset;
};

// Parents stand before their children.
std::span<const Joint> Joints();
// Where accessories are fixed.
std::span<const Joint> AttachPoints();
const Joint& AttachPoint(std::string_view name);
std::string PathOf(int bone);

// Each bone in its parent's space.
Frames RestPose();
Frames InModelSpace(Frames local);
// In the model's space, as meshes are modelled.
const Frames& BindPose();
// For modelling along a right arm, hand or finger: it hangs down -y, the palm faces -x.
Frame Hanging(Bone bone);

}  // namespace Zorvan::Studio::Tailoring
