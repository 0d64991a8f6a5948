#pragma once

#include <cstdint>

namespace Zorvan {

// What the side panel of a karaoke room shows.
enum class KaraokeContentViewType : std::int32_t { None = 0, SongSelectView = 1, SongView = 2 };

// The pages on which a song is chosen.
enum class KaraokeContentSubViewType : std::int32_t {
  None = 0,
  ModeSelectTop = 1,
  RankingTop = 2,
  FreeTop = 3,
  Archive = 4,
  ArchiveTab = 5,
  SingleModeSelectTop = 6,
  SingleSongSearch = 7,
  SingleSongInfo = 8
};

}  // namespace Zorvan
