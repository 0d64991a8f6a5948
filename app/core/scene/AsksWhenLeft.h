#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// The main component of a scene that nobody leaves by mistake, such as the own open room, which
// closes for its guests too.
struct AsksWhenLeft {
  virtual ~AsksWhenLeft() = default;
  // Before every journey that the user has chosen; a no ends it. Nobody asks who is sent away, or who
  // is on the way to the title.
  virtual Task<bool> MayLeaveAsync(CancelToken token) = 0;
};

}  // namespace Zorvan
