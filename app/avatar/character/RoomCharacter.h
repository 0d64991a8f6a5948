#pragma once

#include "app/avatar/character/CharacterBase.h"

namespace Zorvan {

// The player's own character where there is no session: it walks, without a navigation mesh, and
// makes itself the player's character before its first frame.
class RoomCharacter : public CharacterBase {
 public:
  RoomCharacter() : CharacterBase(true) {}

 protected:
  void OnFirstFrame() override;
};

}  // namespace Zorvan
