/*
 * Takes the user's own song from the server's permission to the saved result.
 * OnReceiveNextSongReservationAsync fetches the start response and puts the song on the room's
 * clock; PlayNextSongAsync later needs that stored response to load the player. A failure in
 * either goes to HandleStartSongFailedAsync, which frees the turn. FinishSongAsync stops the
 * clock, sends the result and gives up the reservation last.
 */
#include "app/karaoke/sing/KaraokeSingerModelExecutor.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/JSContentInfo.h"
#include "app/user/SignedIn.h"
#include "engine/core/Tasks.h"
#include "engine/core/Within.h"

namespace Zorvan {

Task<> KaraokeSingerModelExecutor::OnReceiveNextSongReservationAsync(ReservationInfo reservation,
                                                                     CancelToken token) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  // Dropped first, so that a failed request cannot leave the previous song's response for
  // PlayNextSongAsync to use.
  _currentSongStartResponse.reset();
  try {
    _currentSongStartResponse = co_await NetworkClientKaraoke::Current().StartKaraokeSongAsync(
        reservation.SongId, EnumKaraokeSongStartType::KARAOKE, reservation.Settings->IsRankingMode,
        Within(KaraokeSongModel::LongestAnswer, token));
  } catch (const Canceled&) {
    // The request ends by its time limit or by the turn's own token. If the turn's token is not
    // canceled, the limit was reached and the turn must be freed; otherwise the turn is already
    // over.
    if (!token.IsCanceled()) HandleStartSongFailedAsync(reservation.Id).Forget();
    co_return;
  }
  NetworkKaraokeLyricTimeSynchronizer* clock = NetworkLyricTimeSynchronizer();
  if (!clock) co_return;
  // Set before the clock starts, so that the model knows the turn as its own and can notice when
  // the queue moves on without it.
  model->_ownReservationId = reservation.Id;
  co_await clock->PlayAsync(
      {.SingingRecordId = _currentSongStartResponse->SingingRecordId,
       .SingerId = SignedIn::User().ID(),
       .ReservationId = reservation.Id,
       .SingerMicLatency = model->SongSetting()->MicTimingSetting.Number()},
      token);
}

Task<> KaraokeSingerModelExecutor::PlayNextSongAsync(ReservationInfo reservation,
                                                     CancelToken token) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  bool isStarted = false;
  const MasterKaraokeSong* song = GetSongData(reservation);
  if (_currentSongStartResponse && song && model->IsSinger()) {
    isStarted = co_await model->StartSongAsync(
        CreateJSContentInfo(*_currentSongStartResponse, *song), *reservation.Settings, token);
  }
  // A canceled token means that another play call or the end of the song has replaced this one, so
  // it is not reported as a failure.
  if (!isStarted && !token.IsCanceled()) HandleStartSongFailedAsync(reservation.Id).Forget();
}

// Everybody hears of it, and the queue goes on, also when the song never reached the room's clock.
// The others hear only one whose turn it still is.
Task<> KaraokeSingerModelExecutor::HandleStartSongFailedAsync(std::int32_t reservationId) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  const Ref<NetworkKaraokeLyricTimeSynchronizer> clock = NetworkLyricTimeSynchronizer();
  if (clock) co_await WithoutCancel(clock->BroadcastSongLoadFailedAsync());
  // Checked after the broadcast, because the turn may have changed during that wait. Skipping ends
  // whatever is on the clock, so it must not run for another's reservation.
  const bool isOnClock = clock && clock->IsPlaying() && clock->ReservationId() == reservationId;
  if (isOnClock) {
    model->SkipToNextReservationAsync().Forget();
  } else {
    // The singer's screen has made itself ready.
    model->_onFinishSong.Publish();
    if (model->_reservationManager) model->_reservationManager->EndReservation(reservationId);
  }
}

Task<> KaraokeSingerModelExecutor::FinishSongAsync(bool isResigned, float lastScore,
                                                   bool enableRating) {
  const std::shared_ptr<KaraokeSongModel> model = Model();
  const Ref<NetworkKaraokeLyricTimeSynchronizer> clock = NetworkLyricTimeSynchronizer();
  // Both ids are read before the clock is stopped, since the result and the end of the reservation
  // still need them afterwards.
  std::string recordId = clock ? clock->SingingRecordId() : "";
  const std::int32_t reservationId = clock ? clock->ReservationId() : model->_ownReservationId;
  // The line may be lost just when the song ends.
  if (!clock && reservationId != 0 && _currentSongStartResponse)
    recordId = _currentSongStartResponse->SingingRecordId.Str();
  // An own reference, because Dispose clears the model's while the result is being sent or shown.
  const auto reservations = model->_reservationManager;
  Task<> stopped;
  // Whatever becomes of it, the others are waiting for their turn.
  const auto finish = [&]() -> Task<> {
    // The turn is marked over and the own id cleared before the result is sent, so that a list
    // update in the meantime does not finish the same song again.
    model->CancelPlayNextReservation();
    if (clock) stopped = clock->StopAsync();
    if (reservations) reservations->SetOver(reservationId);
    model->_ownReservationId = 0;
    model->_effectsSilence = {};
    if (model->_karaoke) model->_karaoke->FinishPlayer();
    model->_onFinishSong.Publish();
    if (!recordId.empty())
      co_await model->SendAndShowResultAsync(recordId, isResigned, lastScore, enableRating);
  };
  co_await OrNone(finish(), {});
  if (stopped.IsValid()) co_await WithoutCancel(stopped);
  // Comes after the result has been sent and seen, or has failed, so the next turn does not begin
  // over the result screen.
  if (reservations && reservationId > 0) reservations->EndReservation(reservationId);
}

}  // namespace Zorvan
