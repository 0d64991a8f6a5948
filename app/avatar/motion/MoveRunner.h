#pragma once

#include <memory>

#include "engine/core/Object.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class CharacterController;

// What carries a character over the ground.
class MoveRunner {
 public:
  // Its capsule, which is stopped by colliders and falls.
  static std::unique_ptr<MoveRunner> WithCapsule(Ref<CharacterController> capsule);
  // An agent beside the capsule, which keeps to the navigation mesh.
  static std::unique_ptr<MoveRunner> WithNavigationAgent(Ref<CharacterController> capsule);

  virtual ~MoveRunner() = default;
  virtual void Warp(Vector3 position) = 0;
  // Metres a second, for this frame.
  virtual void Move(Vector3 velocity) = 0;
  virtual void SetEnable(bool isEnabled) = 0;
};

}  // namespace Zorvan
