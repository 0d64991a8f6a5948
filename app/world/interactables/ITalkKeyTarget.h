#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// A component of what the key E begins, if nothing else is nearer: somebody to talk to, a work of
// art to look at. A tap does the same.
struct ITalkKeyTarget {
  // The player stands before it.
  virtual bool IsInReach() const = 0;
  // False when the player is asked and says no: the key then goes on to the next.
  virtual Task<bool> BeginByKeyAsync() = 0;
};

}  // namespace Zorvan
