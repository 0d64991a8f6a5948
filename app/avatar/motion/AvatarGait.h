#pragma once

#include <optional>

#include "engine/core/Component.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Animator;
class CharacterController;
class DefaultAvatarController;

// Beside the movement controller, and at work while that is switched off too: fits the steps to the
// speed over the ground, whoever moves the character, and keeps the capsule under a shifted model.
class AvatarGait : public Component {
 protected:
  void OnCreate() override;
  void OnEndOfUpdate() override;

 private:
  void FitPace(Animator& animator);

  Ref<DefaultAvatarController> _movement;
  Ref<CharacterController> _capsule;
  std::optional<Vector3> _lastPosition;
  float _pace = 1;
};

}  // namespace Zorvan
