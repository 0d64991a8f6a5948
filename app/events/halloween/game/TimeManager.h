#pragma once

#include <cstdint>

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// How long the round lasts yet, by the server's clock.
class TimeManager : public Component {
 public:
  // In ticks of 100 ns; below 0 when the time is over.
  ObservableValue<std::int64_t> RemainingTime{0};

  void Initialize();
};

}  // namespace Zorvan
