#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

namespace Zorvan {

// The city's clocks are those of Japan, and its days begin at midnight there.
namespace CityDay {

inline constexpr TimeSpan Offset = TimeSpan::FromHours(9);

inline DateTime BeginningOf(DateTime time) {
  return (time + Offset).Date() - Offset;
}
// Grows by one from day to day.
inline std::int64_t NumberOf(DateTime time) {
  return (time + Offset).Ticks() / TimeSpan::PerDay;
}

}  // namespace CityDay

}  // namespace Zorvan
