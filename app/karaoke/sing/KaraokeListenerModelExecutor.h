/*
 * The listener's side of KaraokeSongModel's executor pair; it starts songs with the singer's
 * record id, taken from the clock.
 */
#pragma once

#include "app/karaoke/sing/KaraokeSongModel.h"

namespace Zorvan {

// Follows the song of somebody else in the room.
class KaraokeListenerModelExecutor : public KaraokeSongModel::ModelExecutor {
 public:
  using ModelExecutor::ModelExecutor;

  // Nothing to prepare: the singer's client asks the server for the song and starts the clock.
  Task<> OnReceiveNextSongReservationAsync(ReservationInfo, CancelToken) override { co_return; }
  Task<> PlayNextSongAsync(ReservationInfo reservation, CancelToken token) override;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;

 private:
  Task<bool> PlayNextSongInternalAsync(ReservationInfo reservation, CancelToken token);
};

}  // namespace Zorvan
