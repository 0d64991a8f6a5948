/*
 * Plays recordings for a single listener, with no shared clock to wait for. A turn starts at once,
 * playback ends when the time reaches the length, and a failure takes the same way out through
 * FinishSongAsync. That method ends the reservation.
 */
#include "app/karaoke/archive/KaraokeSingleArchivePlaySongModel.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

void KaraokeSingleArchivePlaySongModel::OnTurn(const ReservationInfo& reservation) {
  PlayArchiveAsync(reservation, DisposeToken()).Forget();
}

Task<std::optional<KaraokeArchivePlaySongModelBase::KaraokeArchiveViewResponse>>
KaraokeSingleArchivePlaySongModel::FetchArchiveResponseAsync(std::string archiveRecordId,
                                                             CancelToken token) {
  try {
    // Each fetch starts a viewing of its own, since there is no other member to share one with.
    co_return ToViewResponse(co_await NetworkClientKaraoke::Current().KaraokeArchiveViewStartAsync(
        std::move(archiveRecordId), token));
  } catch (const Canceled&) {
    co_return std::nullopt;
  }
}

void KaraokeSingleArchivePlaySongModel::OnPlayed() {
  if (CurrentTimeMs() >= DurationMs()) FinishSongAsync(false, 0, false).Forget();
}

// Whoever listens alone has asked for it, and is told as the host of a shared room is.
Task<> KaraokeSingleArchivePlaySongModel::HandleFailAsync(ReservationInfo, CancelToken) {
  _onSongLoadFailedSubject.Publish(true);
  return FinishSongAsync(true, 0, false);
}

Task<> KaraokeSingleArchivePlaySongModel::FinishSongAsync(bool, float, bool) {
  const auto self = shared_from_this();
  // Read before FinishPlaying, so that the id to be ended is kept. Without a playing archive there
  // is nothing to end and no result to show.
  const auto finished = PlayingArchive();
  FinishPlaying();
  if (!finished) co_return;
  // Runs after the result, even if showing it fails. It is declared after self and finished, so
  // both still exist when it runs.
  const AtEnd next([&] { _reservations->EndReservation(finished->Id); });
  co_await ShowResultOfPlayingAsync();
}

}  // namespace Zorvan
