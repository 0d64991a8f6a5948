#pragma once

#include "engine/core/App.h"

namespace Zorvan {

// Shared by the buttons of a screen: after one click all are deaf for half a second.
class ClickGuard {
 public:
  bool TryPass() {
    const double now = App::Current().Time().GameTime();
    if (now < _opensAt) return false;
    _opensAt = now + 0.5;
    return true;
  }

 private:
  double _opensAt = 0;
};

}  // namespace Zorvan
