#pragma once

#include <memory>

#include "engine/core/AppStatic.h"

namespace Zorvan {

// While somebody has one, a lost session of the streets is not joined anew: that would tear the user
// out of a payment.
class ReconnectHold {
 public:
  ReconnectHold() : _hold(Current->lock()) {
    if (!_hold) *Current = _hold = std::make_shared<int>();
  }
  ReconnectHold(const ReconnectHold&) = delete;

  static bool IsAny() { return !Current->expired(); }

 private:
  static inline const AppStatic<std::weak_ptr<int>> Current;

  std::shared_ptr<int> _hold;
};

}  // namespace Zorvan
