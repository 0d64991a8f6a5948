#pragma once

#include <memory>

#include "engine/core/Stream.h"

namespace Zorvan {

// While somebody has one, the player's character stands still:
//   _hold = PlayerHold::Take();
//   _hold = {};  // lets go
// Holds are counted, and they hold a character that comes later too.
class PlayerHold {
 public:
  static PlayerHold Take();
  // The same, but what lies open below stays as it is.
  static PlayerHold TakeForDialog();
  // Somebody has taken one to have the screen for something else.
  static Stream<Unit>& OnTaken();
  static bool IsAny();

  explicit operator bool() const { return _hold != nullptr; }

 private:
  std::shared_ptr<void> _hold;
};

}  // namespace Zorvan
