#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

struct MasterKaraokeSong;

// A song that the user wants to sing, and how.
struct ReserveSongParam {
  const MasterKaraokeSong* KaraokeSong = nullptr;
  int Key = 0, Speed = 0;
  bool UseGuide = false, IsRankingMode = false;
};

// One to try the microphone with.
struct MicTestParam : ReserveSongParam {};

// Somebody's recorded performance.
struct ReserveArchiveParam {
  std::int32_t MasterKaraokeSongId = 0;
  std::string ArchiveRecordId, SingerCharacterId;
};

}  // namespace Zorvan
