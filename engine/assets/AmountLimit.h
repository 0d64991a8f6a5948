#pragma once

#include <cstdint>
#include <limits>
#include <utility>

namespace Zorvan {

// While it lives, an `int` that a file sets says how many of something there are, such as fish, and
// what exceeds the limit is no such value. Ids, seeds and milliseconds are std::int64_t.
class AmountLimit {
 public:
  static constexpr std::int64_t None = std::numeric_limits<std::int64_t>::max();

  explicit AmountLimit(std::int64_t most) : _former(std::exchange(_most, most)) {}
  AmountLimit(const AmountLimit&) = delete;
  ~AmountLimit() { _most = _former; }

  static bool Allows(std::int64_t amount) { return amount <= _most && amount >= -_most; }

 private:
  static inline thread_local std::int64_t _most = None;

  std::int64_t _former;
};

}  // namespace Zorvan
