#pragma once

#include <memory>

#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"

namespace Zorvan {

// While somebody has one, a lost session of the streets is not joined anew: that would tear the user
// out of a payment.
class ReconnectHold {
 public:
  ReconnectHold() : _hold(Current->Take()) {}
  ReconnectHold(const ReconnectHold&) = delete;

  static bool IsAny() { return Current->IsAny(); }

 private:
  static inline const AppStatic<Holds> Current;

  std::shared_ptr<void> _hold;
};

}  // namespace Zorvan
