/*
 * Turns seconds into minutes and two-digit seconds, dropping the fraction: 65.9 gives "1:05".
 */
#pragma once

#include <string>

namespace Zorvan {

// "1:05"
inline std::string SongClockText(double seconds) {
  const int whole = static_cast<int>(seconds);
  return std::to_string(whole / 60) + (whole % 60 < 10 ? ":0" : ":") + std::to_string(whole % 60);
}

}  // namespace Zorvan
