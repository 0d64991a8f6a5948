#pragma once

#include <optional>

#include "app/karaoke/rooms/ReservationInfo.h"

namespace Zorvan {

// The queue of a karaoke room as its song models see it, be it shared or the user's own.
struct IKaraokeReservations {
  virtual ~IKaraokeReservations() = default;

  // Whose turn it is from now on.
  virtual Stream<ReservationInfo>& OnPlayNextKaraokeReservationStream() = 0;
  virtual std::optional<ReservationInfo> GetPlayingReservationInfo(ReservationType type) const = 0;
  // The next one follows.
  virtual void EndReservation(std::int32_t reservationId) = 0;
};

}  // namespace Zorvan
