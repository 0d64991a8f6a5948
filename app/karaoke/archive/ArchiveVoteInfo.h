#pragma once

#include <cstdint>
#include <string>

namespace Zorvan {

// The recorded performance that the user wants to support.
struct ArchiveVoteInfo {
  std::string karaokeArchiveRecordId;
  std::int32_t masterKaraokeSongId = 0;
  std::string characterName, iconPath, characterId;
  // The tickets that the user has.
  std::int32_t inventoryVoteNumber = 0;
};

}  // namespace Zorvan
