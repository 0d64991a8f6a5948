#pragma once

#include "app/avatar/motion/DefaultAvatarController.h"

namespace Zorvan {

// Moves a member of a session. Only the player's own follows the stick; the session places the
// rest.
class NetworkAvatarController : public DefaultAvatarController {
 public:
  bool IsLocal = true;
  bool CanUpdateMoveInput = true;

  void PlayDefaultState();

 protected:
  void OnEachFrame() override {
    if (IsLocal && CanUpdateMoveInput) ProcessInput();
  }
};

}  // namespace Zorvan
