#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// The main component of a scene that nobody leaves by mistake, such as the own open room, which
// closes for its guests too.
struct AsksWhenLeft {
  virtual ~AsksWhenLeft() = default;
  // Whether the user may leave the scene that they are in. Each journey asks by itself; this is for
  // what ends the stay before one begins, such as signing out.
  static Task<bool> AskAsync(CancelToken token);

  // Before every journey that the user has chosen, also to the title; a no ends it. Nobody asks who
  // is sent away.
  virtual Task<bool> MayLeaveAsync(CancelToken token) = 0;
};

}  // namespace Zorvan
