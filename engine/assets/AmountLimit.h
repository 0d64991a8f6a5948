#pragma once

#include <cstdint>
#include <utility>

namespace Zorvan {

// An `int` that a file sets says how many of something there are, such as fish, and one beyond the
// largest amount is no such value. Ids, seeds and milliseconds are std::int64_t. Only records have ids
// that are `int`: whoever reads them lifts the limit meanwhile.
//   const AmountLimit::Lift lift;
class AmountLimit {
 public:
  class Lift {
   public:
    Lift() : _was(std::exchange(_isLifted, true)) {}
    Lift(const Lift&) = delete;
    ~Lift() { _isLifted = _was; }

   private:
    bool _was;
  };

  static bool Allows(std::int64_t amount) {
    return _isLifted || (amount <= LargestAmount && amount >= -LargestAmount);
  }

 private:
  static constexpr std::int64_t LargestAmount = 10000;
  static inline thread_local bool _isLifted = false;
};

}  // namespace Zorvan
