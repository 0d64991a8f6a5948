#pragma once

#include "app/karaoke/sing/KaraokeSongModel.h"

namespace Zorvan {

// Sings a song for the room.
class KaraokeSingerModelExecutor : public KaraokeSongModel::ModelExecutor {
 public:
  using ModelExecutor::ModelExecutor;

  Task<> OnReceiveNextSongReservationAsync(ReservationInfo reservation, CancelToken token) override;
  Task<> PlayNextSongAsync(ReservationInfo reservation, CancelToken token) override;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;

 private:
  Task<> HandleStartSongFailedAsync(std::int32_t reservationId);

  // What the server gave for the song.
  std::optional<KaraokeSongStartResponse> _currentSongStartResponse;
};

}  // namespace Zorvan
