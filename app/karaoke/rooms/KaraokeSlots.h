#pragma once

#include <cstdint>

#include "engine/realtime/Slots.h"

namespace Zorvan {

// What the members of a karaoke room share. The relay reads it too: it sees to it that nobody
// sings, or ends a song, out of turn.

// Of KaraokeKeys::Reservations. Without an id, a place is empty.
template <class Side>
struct KaraokeQueueSlots : Side {
  static constexpr int Places = 20;

  SLOT_ARRAY(std::int32_t, Settings, Places);
  SLOT_ARRAY(ReplicatedString<64>, SingerIds, Places);
  SLOT_ARRAY(ReplicatedString<64>, ReserverIds, Places);
  SLOT_ARRAY(std::int32_t, SongIds, Places);
  SLOT_ARRAY(std::int32_t, Ids, Places);
  SLOT_ARRAY(ReplicatedString<64>, RecordingIds, Places);
};

// Of KaraokeKeys::ReconnectTime.
template <class Side>
struct ReconnectTimeSlots : Side {
  SLOT(bool, IsWaiting);
  INTERPOLATED_SLOT(float, Remaining);
};

// Of KaraokeKeys::LyricTime and ArchiveTime: the performance.
template <class Side>
struct SongClockSlots : Side {
  static constexpr const char* Nobody = "-";

  INTERPOLATED_SLOT(float, Time);
  SLOT(float, Speed, 1);
  SLOT(bool, IsPlaying);
  // A user's id.
  SLOT(ReplicatedString<64>, PerformerId, Nobody);
  SLOT(std::int32_t, ReservationId);
};

}  // namespace Zorvan
