#pragma once

// Pulls hands and feet from where the clips put them to places in the world, for one frame.
//
//   animator->IkPass().Subscribe(this, [this](HumanIk* ik) {
//     ik->Goal(IkLimb::RightHand).Reach(_grip->Position(), 1);
//   });

#include <array>

#include "engine/math/Quaternion.h"

namespace Zorvan {

class Animator;

enum class IkLimb { LeftHand, RightHand, LeftFoot, RightFoot };

// Begins with the animated values, in the world, and with no weight.
struct IkGoal {
  Vector3 Position;
  float PositionWeight = 0;
  Quaternion Rotation;
  float RotationWeight = 0;
  // What the elbow or knee bends towards.
  Vector3 Hint;
  float HintWeight = 0;

  void Reach(Vector3 position, float weight) {
    Position = position;
    PositionWeight = weight;
  }
};

class HumanIk {
 public:
  explicit HumanIk(Animator& animator) : _animator(animator) {}

  IkGoal& Goal(IkLimb limb);
  // Bends the limbs whose goals were asked for.
  void Solve();

 private:
  Animator& _animator;
  std::array<IkGoal, 4> _goals;
  std::array<bool, 4> _isAsked{};
};

}  // namespace Zorvan
