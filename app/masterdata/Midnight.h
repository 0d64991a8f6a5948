#pragma once

#include "engine/core/Stream.h"

namespace Zorvan {

// A new day has begun. What is counted by the day goes by the clocks of the city; a date on the screen
// goes by those of the device.
//   Midnight::InCity().Subscribe(this, [this] { AskAnew(); });
struct Midnight {
  static Stream<Unit>& InCity();
  static Stream<Unit>& OnDevice();
};

}  // namespace Zorvan
