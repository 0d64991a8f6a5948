#pragma once

#include <memory>

#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"

namespace Zorvan {

// While somebody has one, the app enters a place by itself, because it has lost the line there. The
// city hears of it: the user may have gone on from another phone, and must not be sent away there.
class ComingBack {
 public:
  ComingBack() : _hold(Current->Take()) {}
  ComingBack(const ComingBack&) = delete;

  static bool IsAny() { return Current->IsAny(); }

 private:
  static inline const AppStatic<Holds> Current;

  std::shared_ptr<void> _hold;
};

}  // namespace Zorvan
