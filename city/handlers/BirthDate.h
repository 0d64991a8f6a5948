#pragma once

#include <cstdint>

#include "city/store/CityDay.h"

namespace Zorvan {

// Dates of birth travel, and are kept, as the digits yyyymmdd. This gives the city's date at a time.
inline std::int32_t DateDigits(DateTime time) {
  const DateTime date = CityDay::Reading(time);
  return date.Year() * 10000 + date.Month() * 100 + date.Day();
}

// A year more from the first minute of the birthday on, by the city's clocks.
inline std::int64_t AgeAt(DateTime time, std::int64_t birthDate) {
  return (DateDigits(time) - birthDate) / 10000;
}

}  // namespace Zorvan
