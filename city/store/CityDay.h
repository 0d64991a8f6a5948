#pragma once

#include <cstdint>

#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

// The city's clocks are those of Japan, and its days begin at midnight there.
namespace CityDay {

inline constexpr TimeSpan Offset = ServerDateTime::CityOffset;

// What the city's clocks show then.
inline DateTime Reading(DateTime time) { return ServerDateTime::InCity(time); }
// The moment that is meant, in UTC: a time without a time zone is what the city's clocks show. What
// nobody has set stays so.
inline DateTime Moment(DateTime time) {
  if (time.GetKind() != DateTime::Kind::Unspecified) return time.ToUtc();
  return time == DateTime() ? time : DateTime((time - Offset).Ticks(), DateTime::Kind::Utc);
}

inline DateTime BeginningOf(DateTime time) { return Moment(Reading(time).Date()); }
// Grows by one from day to day.
inline std::int64_t NumberOf(DateTime time) { return Reading(time).Ticks() / TimeSpan::PerDay; }

}  // namespace CityDay

}  // namespace Zorvan
