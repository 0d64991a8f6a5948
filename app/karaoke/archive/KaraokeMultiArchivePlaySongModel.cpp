/*
 * Keeps one recording in step for a whole room through a shared clock. The owner of a reservation
 * starts the clock, and the play call that comes back makes each member fetch the recording and
 * play it. While it plays, the host writes its time to the clock and the others follow it.
 * _playNextReservationCts marks a start that has not been ended yet, and _reservationId tells
 * which reservation is here. Init must come before SetupNetworkSynchronizer, which reads the
 * reservation manager and may join a performance at once.
 */
#include "app/karaoke/archive/KaraokeMultiArchivePlaySongModel.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/karaoke/archive/NetworkKaraokeArchiveTimeSynchronizer.h"
#include "app/karaoke/rooms/KaraokeReservationManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/core/Within.h"

namespace Zorvan {

void KaraokeMultiArchivePlaySongModel::Init(
    Karaoke* karaoke, std::shared_ptr<KaraokeReservationManager> reservationManager,
    std::shared_ptr<KaraokeSongSetting> karaokeSongSetting) {
  // Copied before the parameter is moved into the base on the next line; the subscription below
  // needs it.
  _reservationManager = reservationManager;
  KaraokeArchivePlaySongModelBase::Init(karaoke, std::move(reservationManager),
                                        std::move(karaokeSongSetting));
  // Kept in _queue, not in _disposables, so that it outlasts a change of clock.
  _reservationManager->OnReservationListUpdatedStream().Subscribe(
      _queue, [this] { OnReservationListUpdated(); });
}

void KaraokeMultiArchivePlaySongModel::SetupNetworkSynchronizer(
    NetworkKaraokeArchiveTimeSynchronizer* networkTimeSynchronizer) {
  _networkTimeSynchronizer = networkTimeSynchronizer;
  // Drops the subscriptions to the clock before. Without this a rejoin could leave two handlers,
  // and one play call would start twice.
  _disposables.Clear();
  Clock()->OnRPCPlayStream().Subscribe(_disposables, [this](std::int32_t reservationId) {
    ResetTime();
    OnPlayNextReservationAsync(reservationId, RestartPlayNext()).Forget();
  });
  Clock()->OnRPCSongLoadFailedStream().Subscribe(
      _disposables, [this] { _onSongLoadFailedSubject.Publish(true); });
  // Ends what no longer fits the list before JoinArchive looks at what is still playing.
  OnReservationListUpdated();
  JoinArchive();
}

void KaraokeMultiArchivePlaySongModel::Dispose() {
  // Comes before the base is disposed, so that a start still waiting does not go on.
  CancelPlayNextReservation();
  _queue.Clear();
  _disposables.Clear();
  KaraokeArchivePlaySongModelBase::Dispose();
}

NetworkKaraokeArchiveTimeSynchronizer* KaraokeMultiArchivePlaySongModel::Clock() const {
  return _networkTimeSynchronizer.Get();
}

bool KaraokeMultiArchivePlaySongModel::IsPlaying() const {
  return Clock() && Clock()->IsPlaying();
}

bool KaraokeMultiArchivePlaySongModel::IsLoading() const {
  const auto playing = PlayingArchive();
  // Without a clock, or once the audio is ready, nothing counts as loading.
  if (!playing || !Clock() || IsAudioClipReady()) return false;
  // Another id on the clock means that it has not reached this reservation yet. With the same id
  // it is loading only while the clock runs; a stopped clock means that the performance is over.
  return playing->Id != Clock()->ReservationId() || Clock()->IsPlaying();
}

bool KaraokeMultiArchivePlaySongModel::IsHost() const {
  return Clock() && Clock()->IsHost();
}

// --- A performance begins for all.

void KaraokeMultiArchivePlaySongModel::OnTurn(const ReservationInfo& reservation) {
  // Only the owner starts the clock. The others do nothing here and wait for the play call.
  if (Clock() && IsMyReservation(reservation))
    Clock()->StartAsync(reservation.Id, SignedIn::User().ID(), DisposeToken()).Forget();
}

// Gives the token for a new start and cancels the one before, so that two never run side by side.
// The token also ends with DisposeToken.
CancelToken KaraokeMultiArchivePlaySongModel::RestartPlayNext() {
  CancelPlayNextReservation();
  _playNextReservationCts = std::make_unique<CancelSource>(CancelSource::Linked({DisposeToken()}));
  return _playNextReservationCts->Token();
}

void KaraokeMultiArchivePlaySongModel::CancelPlayNextReservation() {
  // The field is emptied before Cancel, so whatever runs because of the cancelling finds no start
  // there and cannot cancel it twice.
  const auto started = std::move(_playNextReservationCts);
  if (started) started->Cancel();
}

Task<> KaraokeMultiArchivePlaySongModel::OnPlayNextReservationAsync(std::int32_t reservationId,
                                                                    CancelToken token) {
  // Holds the model while the coroutine waits, since callers forget the task.
  const auto self = shared_from_this();
  const ReservationInfo reservation =
      co_await _reservationManager->GetReservationInfoAsync(reservationId, token);
  // The call that it begins may come before its state.
  co_await WaitUntil(
      [this, reservationId] { return Clock() && Clock()->ReservationId() == reservationId; },
      token);
  // Set only when the clock shows the same id. JoinArchive and OnReservationListUpdated compare
  // against it to tell whether the audio here is still the right one.
  _reservationId = reservationId;
  co_await PlayArchiveAsync(reservation, token);
}

// The host opens the recording, and the others see what the host may see: so does a host who comes
// back.
Task<std::optional<KaraokeArchivePlaySongModelBase::KaraokeArchiveViewResponse>>
KaraokeMultiArchivePlaySongModel::FetchArchiveResponseAsync(std::string archiveRecordId,
                                                            CancelToken token) {
  NetworkClientKaraoke& client = NetworkClientKaraoke::Current();
  try {
    // An empty id means that nobody has opened the recording for this turn. A host who comes back
    // finds it filled and takes the shared way below, so no second viewing is started.
    if (IsHost() && Clock()->ArchiveViewId().empty()) {
      const auto answer = co_await client.KaraokeArchiveViewStartAsync(
          archiveRecordId, Within(LongestAnswer, token));
      // Ends the wait of the others below. The clock is asked for again because it may have gone
      // during the request.
      if (Clock()) co_await Clock()->SetArchiveViewIdAsync(answer.KaraokeArchiveViewId, token);
      co_return ToViewResponse(answer);
    }
    co_await WaitUntil([this] { return Clock() && !Clock()->ArchiveViewId().empty(); }, token);
    co_return ToViewResponse(co_await client.KaraokeArchiveViewByShareAsync(
        archiveRecordId, Clock()->ArchiveViewId(), token));
  } catch (const Canceled&) {
    // Only cancelling becomes an empty answer; other errors go on to the caller.
    co_return std::nullopt;
  }
}

// Nobody hears it before its host does.
Task<> KaraokeMultiArchivePlaySongModel::WaitForStartAsync(CancelToken token) {
  // The host passes at once. For the others the time rises above zero when the host's OnPlayed
  // writes it.
  return WaitUntil([this] { return IsHost() || (Clock() && Clock()->SyncTime() > 0); }, token);
}

void KaraokeMultiArchivePlaySongModel::AlignTime() {
  if (Clock()) SetTime(Clock()->SyncTime());
}

// The host gives up for all; the others may try again for as long as it plays.
Task<> KaraokeMultiArchivePlaySongModel::HandleFailAsync(ReservationInfo reservation,
                                                         CancelToken token) {
  if (IsMyReservation(reservation)) {
    // Sent before the skip, so the others hear of the failure first. It is called without the
    // token of this start.
    if (Clock()) co_await WithoutCancel(Clock()->BroadcastSongLoadFailedAsync());
    co_return co_await SkipAsync();
  }
  _onSongLoadFailedSubject.Publish(false);
  // A copy, so that the function checked is also the one called.
  const auto waitForUser = WaitUserRetryActionAsync;
  if (!waitForUser) co_return;
  co_await waitForUser(token);
  // The room may have moved on while the user was deciding; then the old recording is not begun
  // again.
  if (IsPlaying() && Clock()->ReservationId() == reservation.Id)
    co_await PlayArchiveAsync(reservation, token);
}

// --- Whoever comes later.

void KaraokeMultiArchivePlaySongModel::JoinArchive() {
  // Sorts out four cases: the right audio already plays, nothing is left to join, the user's own
  // turn never reached the clock, or there is a performance to enter.
  const auto playing = PlayingArchive();
  const bool isOnClock = playing && playing->Id == Clock()->ReservationId();
  if (IsAudioPlaying()) {
    // It has gone on here while the connection was lost.
    if (isOnClock && Clock()->IsPlaying() && playing->Id == _reservationId) return;
    // The audio belongs to another reservation or to a stopped clock, so it goes before anything
    // new is joined.
    FinishPlaying();
  }
  // One marked as over may still stand in the list, because FinishSongAsync marks it before the
  // reservation is ended.
  if (!playing || _reservationManager->IsOver(playing->Id)) return;
  if (isOnClock && !Clock()->IsPlaying()) return;
  // The owner has to start the clock, so the turn is given again instead of waiting for a call
  // from somebody else.
  if (!isOnClock && IsMyReservation(*playing)) return _reservationManager->RepeatTurn(*playing);
  _onPlayNextReservation.Publish(*playing);
  // If the clock is still at another id, only the screens are told; the play call will bring the
  // audio.
  if (isOnClock) StartCurrentPlayingArchiveWhenJoinedAsync().Forget();
}

Task<> KaraokeMultiArchivePlaySongModel::StartCurrentPlayingArchiveWhenJoinedAsync() {
  const auto self = shared_from_this();
  // Taken before the first wait, so that a play call arriving meanwhile cancels this joining and
  // takes its place.
  const CancelToken token = RestartPlayNext();
  co_await NextFrame(token);
  // A host who has dropped out may come back.
  co_await WaitUntil([this] { return Clock() && Clock()->IsHostExist(); }, token);
  ResetTime();
  co_await OnPlayNextReservationAsync(Clock()->ReservationId(), token);
}

// --- It plays.

void KaraokeMultiArchivePlaySongModel::OnPlayed() {
  // The session is being joined again.
  if (!Clock()) return;
  // The host's own time is the measure for the room, and only the host decides by the length that
  // the song is over.
  if (IsHost()) {
    Clock()->SetSyncTime(CurrentTimeMs());
    _reservationManager->SetHeard(_reservationId);
    if (CurrentTimeMs() >= DurationMs()) FinishSongAsync(false, 0, false).Forget();
  } else if (!Clock()->IsPlaying()) {
    FinishSongAsync(false, 0, false).Forget();
  } else if (Clock()->IsMoving()) {
    const std::int64_t time = Clock()->SyncTime();
    // A gap of 150 ms is left alone and one of 250 ms causes a jump; exactly 200 ms still stays.
    // Small differences would otherwise make the sound skip again and again.
    if (std::abs(CurrentTimeMs() - time) > TIME_SYNC_THRESHOLD_MS) SetTime(time);
  }
}

// --- It ends.

void KaraokeMultiArchivePlaySongModel::OnReservationListUpdated() {
  const std::int32_t playing = _reservationManager->PlayingKaraokeReservationId();
  // Whoever was away may find the room at another song, whose screens must not end with this one.
  if (playing != 0 && playing != _reservationId && IsAudioPlaying()) {
    // Only the audio and the pending start end here. FinishSongAsync would also show a result.
    CancelPlayNextReservation();
    return FinishPlaying();
  }
  // Needs a start that was not ended, so a second update of the list does not finish the song
  // twice. The host is left out because its own finishing ends the reservation.
  if (playing == 0 && _playNextReservationCts && !IsHost())
    FinishSongAsync(false, 0, false).Forget();
}

Task<> KaraokeMultiArchivePlaySongModel::FinishSongAsync(bool, float, bool) {
  const auto self = shared_from_this();
  // Both values are read before the first wait, as stopping the clock or losing it would change
  // them.
  const bool isHost = IsHost();
  const std::int32_t reservationId = Clock() ? Clock()->ReservationId() : 0;
  ResetTime();
  CancelPlayNextReservation();
  // Whatever happens, the room goes on.
  const AtEnd next([&] {
    // Runs when the coroutine is left, after the result or after an error, and only the host does
    // it, so the reservation is ended once.
    if (isHost) _reservationManager->EndReservation(reservationId);
  });
  if (isHost) {
    // The line may be lost over the rest.
    _reservationManager->SetOver(reservationId);
    co_await ForceStopAsync();
  }
  FinishPlaying();
  co_await ShowResultOfPlayingAsync();
}

Task<> KaraokeMultiArchivePlaySongModel::ForceStopAsync() {
  const auto self = shared_from_this();
  // Does nothing when the clock has already stopped or is gone.
  if (IsPlaying()) co_await WithoutCancel(Clock()->StopAsync());
}

}  // namespace Zorvan
