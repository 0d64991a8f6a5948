#pragma once

#include <utility>

namespace Zorvan {

// Runs its function when the block ends, also by a failure or because a task is cancelled:
//   _isOpening = true;
//   const AtEnd opened([this] { _isOpening = false; });
template <class F>
class AtEnd {
 public:
  explicit AtEnd(F function) : _function(std::move(function)) {}
  ~AtEnd() { _function(); }
  AtEnd(const AtEnd&) = delete;

 private:
  F _function;
};

}  // namespace Zorvan
