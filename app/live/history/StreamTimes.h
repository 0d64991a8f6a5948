#pragma once

#include <cstdint>
#include <string>

#include "engine/time/DateTime.h"

namespace Zorvan {

// Times as the stream history writes them.
struct StreamTimes {
  // "1:02:05"; days are not told.
  static std::string Length(std::int32_t seconds);
  // With all hours: "52:07:09".
  static std::string Total(std::int32_t seconds);
  // "21:00:05 ~ 22:30:00"
  static std::string Span(DateTime start, DateTime end);
};

}  // namespace Zorvan
