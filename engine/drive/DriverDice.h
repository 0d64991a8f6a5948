#pragma once

#include <cstdint>

namespace Zorvan {

// What seeds the chances of driven apps. Each run meets the same, and two apps never the same.
class DriverDice {
 public:
  static std::uint32_t Next() { return ++_last; }
  // The next app gets those of the first.
  static void StartAgain() { _last = 0; }

 private:
  static inline std::uint32_t _last = 0;
};

}  // namespace Zorvan
