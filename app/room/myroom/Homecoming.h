#pragma once

#include <functional>

#include "engine/core/Task.h"

namespace Zorvan {

// What happens when the user comes home. Each feature adds its own:
//   Homecoming::Add(Homecoming::Moment::Greeting, [](CancelToken token) -> Task<> { ... });
struct Homecoming {
  enum class Moment {
    // The room stands, and nobody waits for it.
    Arrival,
    // Before the menu can be opened. The next one waits for it.
    Greeting,
    // Once no dialog is open any more; nobody waits for it.
    Afterwards,
  };
  using Step = std::function<Task<>(CancelToken token)>;

  // In the order in which they were added.
  static void Add(Moment moment, Step step);
  // A step that fails is reported, and the next one comes.
  static Task<> RunAsync(Moment moment, CancelToken token);
};

}  // namespace Zorvan
