#pragma once

#include <memory>
#include <string>

#include "app/karaoke/rooms/SongSettings.h"
#include "engine/core/Stream.h"

namespace Zorvan {

struct MasterKaraokeSong;

// A song or a recorded performance that waits for its turn, or has it. Copies share the settings
// and what the screens have found out about the singer.
struct ReservationInfo {
  // Who performs, and who has asked for it.
  std::string CharacterId, ReservationCharacterId;
  std::int32_t SongId = 0;
  // Empty for a song that is sung.
  std::string ArchiveRecordId;
  std::shared_ptr<SongSettings> Settings = std::make_shared<SongSettings>();
  // 0: none.
  std::int32_t Id = 0;
  std::shared_ptr<ObservableValue<std::string>> CharacterName =
      std::make_shared<ObservableValue<std::string>>();
  std::shared_ptr<ObservableValue<std::string>> UserIconUrl =
      std::make_shared<ObservableValue<std::string>>();
  ReservationType Type = ReservationType::Karaoke;

  bool operator==(const ReservationInfo& other) const;
};

bool IsPlaying(const ReservationInfo& reservation);
// In the user's name. Others could write that too: ReservedSongs knows which are theirs to sing.
bool IsMyReservation(const ReservationInfo& reservation);
// None when the catalogue no longer has it.
const MasterKaraokeSong* GetSongData(const ReservationInfo& reservation);

// What became of the wish to sing: a place from 1 on, or the reason why not.
struct ReserveResponse {
  std::int32_t ReserveNumber = 0;
  std::string Error;
};

}  // namespace Zorvan
