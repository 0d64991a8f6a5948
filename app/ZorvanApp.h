#pragma once

#include "app/api/facade/ZorvanServiceSettings.h"

namespace Zorvan {

// The running app, put together: its managers, the client of the web API and its scenes. The
// window, the tour and the tests all start it here.
class ZorvanApp {
 public:
  // In the current app, which has its platform already. Opens the splash scene.
  static void Start(ZorvanServiceSettings settings);
};

}  // namespace Zorvan
