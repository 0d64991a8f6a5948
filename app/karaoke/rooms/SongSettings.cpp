#include "app/karaoke/rooms/SongSettings.h"

#include <cstdlib>

namespace Zorvan {

namespace {

// Three bits for the amount; the one above them is set unless the number is negative.
std::int32_t PackSigned(int number) {
  return (number >= 0 ? 8 : 0) | (std::abs(number) & 7);
}

int UnpackSigned(std::int32_t bits) {
  return bits & 8 ? bits & 7 : -(bits & 7);
}

}  // namespace

std::int32_t SongSettings::Serialize() const {
  return (IsRankingMode ? 1 : 0) | (UseGuide ? 2 : 0) | PackSigned(Speed) << 2 |
         PackSigned(Key) << 6 | static_cast<std::int32_t>(PlayStatus) << 10;
}

SongSettings SongSettings::Deserialize(std::int32_t statusBytes) {
  return {.PlayStatus = static_cast<ReservationPlayStatus>(statusBytes >> 10 & 7),
          .Key = UnpackSigned(statusBytes >> 6),
          .Speed = UnpackSigned(statusBytes >> 2),
          .UseGuide = (statusBytes & 2) != 0,
          .IsRankingMode = (statusBytes & 1) != 0};
}

}  // namespace Zorvan
