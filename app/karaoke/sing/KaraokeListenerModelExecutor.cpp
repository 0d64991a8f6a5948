/*
 * Plays another singer's song here, in step with the room's clock. PlayNextSongAsync waits until
 * the clock has a record id, then repeats PlayNextSongInternalAsync until the song starts, the
 * turn passes or there is no way to ask the user for a retry. FinishSongAsync clears what the song
 * left in the shared model, and leaves the clock and the queue alone.
 */
#include "app/karaoke/sing/KaraokeListenerModelExecutor.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> KaraokeListenerModelExecutor::PlayNextSongAsync(ReservationInfo reservation,
                                                       CancelToken token) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  const Ref<NetworkKaraokeLyricTimeSynchronizer> clock = NetworkLyricTimeSynchronizer();
  // The call that a song begins may come before its state.
  co_await WaitUntil([clock] { return !clock || !clock->SingingRecordId().empty(); }, token);
  for (bool isFirst = true;
       clock && !co_await OrFalse(PlayNextSongInternalAsync(reservation, token), token);
       isFirst = false) {
    // Published for the first failure of a turn, not for later retries. The model publishes true
    // on the same subject when the failure is reported through the clock.
    if (isFirst) model->_onSongLoadFailedSubject.Publish(false);
    const auto waitForUser = model->WaitUserRetryActionAsync;
    if (!waitForUser) co_return;
    co_await waitForUser(token);
    if (!clock || clock->ReservationId() != reservation.Id) co_return;
  }
}

Task<bool> KaraokeListenerModelExecutor::PlayNextSongInternalAsync(ReservationInfo reservation,
                                                                   CancelToken token) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  const MasterKaraokeSong* song = GetSongData(reservation);
  const Ref<NetworkKaraokeLyricTimeSynchronizer> clock = NetworkLyricTimeSynchronizer();
  if (!song || !clock) co_return false;
  // The turn may pass while the server answers. The check below then gives true, though no song
  // started, because false would make the caller offer a retry.
  const auto answer = co_await NetworkClientKaraoke::Current().StartKaraokeSongListenAsync(
      clock->SingingRecordId(), token);
  // Skipped meanwhile.
  if (!clock || !clock->IsPlaying() || clock->ReservationId() != reservation.Id) co_return true;
  co_return co_await model->StartSongAsync(CreateJSContentInfo(answer, *song),
                                           *reservation.Settings, token);
}

Task<> KaraokeListenerModelExecutor::FinishSongAsync(bool, float, bool) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  model->_turn.Cancel();
  model->CancelPlayNextReservation();
  if (model->_karaoke) model->_karaoke->FinishPlayer();
  model->_effectsSilence = {};
  model->_onFinishSong.Publish();
  co_return;
}

}  // namespace Zorvan
