#pragma once

#include <cstdint>

#include "engine/time/DateTime.h"

namespace Zorvan {

// Dates of birth travel, and are kept, as the digits yyyymmdd.
inline std::int32_t DateDigits(DateTime date) {
  return date.Year() * 10000 + date.Month() * 100 + date.Day();
}

inline std::int64_t AgeOn(DateTime day, std::int64_t birthDate) {
  return (DateDigits(day) - birthDate) / 10000;
}

}  // namespace Zorvan
