#pragma once

#include <cstdint>

#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

// How long the round lasts yet, by the server's clock.
class TimeManager : public Component {
 public:
  // In ticks of 100 ns; below 0 when the time is over. Told once a second.
  ObservableValue<std::int64_t> RemainingTime{0};

  // The time runs from now on.
  void Initialize();
  Task<> ProceedRemainingTimer(CancelToken token);

 private:
  void TellRemainingTime();

  DateTime _gameLimitTime;
};

}  // namespace Zorvan
