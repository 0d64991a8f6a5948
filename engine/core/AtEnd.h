#pragma once

#include <utility>

#include "engine/core/Guard.h"

namespace Zorvan {

// Runs its function when the block ends, also by a failure or because a task is cancelled:
//   _isOpening = true;
//   const AtEnd opened([this] { _isOpening = false; });
// Flows that still run when the app closes end last, when what they would put right is gone.
template <class F>
class AtEnd {
 public:
  explicit AtEnd(F function) : _function(std::move(function)) {}
  ~AtEnd() { RunGuarded(_function); }
  AtEnd(const AtEnd&) = delete;

 private:
  F _function;
};

}  // namespace Zorvan
