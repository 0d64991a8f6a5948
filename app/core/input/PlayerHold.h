#pragma once

#include <memory>

namespace Zorvan {

// While somebody has one, the player's character stands still:
//   _hold = PlayerHold::Take();
//   _hold = {};  // lets go
// Holds are counted, and they hold a character that comes later too.
class PlayerHold {
 public:
  static PlayerHold Take();
  static bool IsAny();

  explicit operator bool() const { return _hold != nullptr; }

 private:
  std::shared_ptr<void> _hold;
};

}  // namespace Zorvan
