#pragma once

#include <cstdint>

namespace Zorvan {

enum class ReservationPlayStatus : std::int32_t { Prepare = 0, Playing = 1, End = 2 };
// A song that is sung, the recording of one, or one that is sung to be recorded.
enum class ReservationType : std::int32_t { Karaoke = 0, Archived = 1, ArchiveSong = 2 };

// How a reserved song is to be sung. It travels as one number.
struct SongSettings {
  ReservationPlayStatus PlayStatus = ReservationPlayStatus::Prepare;
  // From -7 to 7.
  int Key = 0, Speed = 0;
  bool UseGuide = false, IsRankingMode = false;

  std::int32_t Serialize() const;
  static SongSettings Deserialize(std::int32_t statusBytes);

  bool operator==(const SongSettings&) const = default;
};

}  // namespace Zorvan
