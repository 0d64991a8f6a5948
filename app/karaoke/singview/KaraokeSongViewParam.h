#pragma once

#include <memory>

#include "app/karaoke/rooms/ReservationInfo.h"

namespace Zorvan {

struct KaraokeSongSetting;

// What the screens of a song show of it, or of a test of the microphone.
struct KaraokeSongViewParam {
  int Key = 0;
  bool IsMySong = false;
  // It is scored: key and tempo are fixed, and the melody shows.
  bool IsRankingMode = false;
  bool IsMicTesting = false;
  // Of the model that plays.
  KaraokeSongSetting* Settings = nullptr;

  bool operator==(const KaraokeSongViewParam&) const = default;
};

// A test of the microphone has none.
inline bool HasReservation(const ReservationInfo& reservation) {
  return reservation.Id != 0;
}

}  // namespace Zorvan
