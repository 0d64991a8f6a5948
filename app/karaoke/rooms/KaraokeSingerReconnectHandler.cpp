/*
 * Decides when a karaoke room stops waiting for the singer whose turn it is. Update measures on
 * each client how long the turn lasts and how long it stays silent, but only the master client
 * runs the shared reconnect timer or reports a turn that takes too long. Departures and the
 * timer's timeout come in through the streams subscribed in Setup. The outcome leaves through two
 * streams, and ending the reservation is left to whoever listens. _givenUpTurn links these paths,
 * so that a turn already given up starts no new wait.
 */
#include "app/karaoke/rooms/KaraokeSingerReconnectHandler.h"

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// Milliseconds, like the master data value it stands in for; StartReconnectTimerAsync divides by
// 1000, which gives 30 seconds.
constexpr double DefaultReconnectTimeout = 30'000;
// Seconds that a singer may take until the others hear that the song loads.
constexpr double LongestBeginning = 20;

}  // namespace

void KaraokeSingerReconnectHandler::Setup(
    NetworkReconnectTimeSynchronizer* reconnectTimeSynchronizer,
    NetworkKaraokeLyricTimeSynchronizer* lyricTimeSynchronizer,
    NetworkKaraokeReservationSynchronizer* reservationSynchronizer) {
  // Drops the subscriptions of an earlier Setup, or each event would be handled twice.
  _disposable.Clear();
  _reconnectTimeSynchronizer = reconnectTimeSynchronizer;
  _lyricTimeSynchronizer = lyricTimeSynchronizer;
  _reservationSynchronizer = reservationSynchronizer;
  reconnectTimeSynchronizer->OnPlayerDisconnectStream().Subscribe(
      _disposable, [this](const NetworkReconnectTimeSynchronizer::Left& member) {
        OnPlayerDisconnect(member);
      });
  reconnectTimeSynchronizer->OnRPCPlayerReconnectTimeoutStream().Subscribe(_disposable, [this] {
    const auto turn = Turn();
    // Until the reservation is removed its singer still counts as away, and without this mark
    // WaitForSinger would start the timer again. Ids in the queue are above 0, so 0 matches no
    // turn.
    _givenUpTurn = turn ? turn->Id : 0;
    _onSingerReconnectTimeout.Publish();
  });
  // Whoever was to end it may have lost the line over that.
  _givenUpTurn = 0;
}

bool KaraokeSingerReconnectHandler::IsMasterClient() const {
  return _reconnectTimeSynchronizer && _reconnectTimeSynchronizer->IsSpawned() &&
         _reconnectTimeSynchronizer->IsMasterClient();
}

bool KaraokeSingerReconnectHandler::IsWaitingSingerReconnect() const {
  return _reconnectTimeSynchronizer && _reconnectTimeSynchronizer->IsWaitingReconnect();
}

std::optional<ReservationInfo> KaraokeSingerReconnectHandler::Turn() const {
  return _reservationSynchronizer ? _reservationSynchronizer->GetPlayingReservationInfo()
                                  : std::nullopt;
}

// When the song is over and only its reservation is not, there is nothing to wait for.
void KaraokeSingerReconnectHandler::OnPlayerDisconnect(
    const NetworkReconnectTimeSynchronizer::Left& member) {
  const auto turn = Turn();
  if (!turn || turn->ReservationCharacterId != member.CharacterId) return;
  // The clock still names this reservation but no longer plays. If it names another one, this song
  // has not begun there, and the usual wait applies.
  const bool isSung = _lyricTimeSynchronizer && !_lyricTimeSynchronizer->IsPlaying() &&
                      _lyricTimeSynchronizer->ReservationId() == turn->Id;
  if (!isSung) return;
  _givenUpTurn = turn->Id;
  _onSingerDisconnectImmediate.Publish();
}

void KaraokeSingerReconnectHandler::Update() {
  WatchTurn();
  if (IsMasterClient()) WaitForSinger();
}

// Worked out anew in each frame: who comes and goes meanwhile may be the master.
void KaraokeSingerReconnectHandler::WaitForSinger() {
  const auto turn = Turn();
  // Presence is judged by the reserver, not by the performer in CharacterId.
  const bool isAway = turn && !LiveSessionManager::Instance()->MemberManager().Exists(
                                  turn->ReservationCharacterId);
  if (!isAway) {
    // The singer is back or the turn is gone. The pending check keeps each frame from asking again
    // while the first request is still under way.
    if (IsWaitingSingerReconnect() && !_stop.IsPending()) _stop = StopReconnectTimerAsync();
  } else if (turn->Id == _givenUpTurn) {
    return;
  } else if (IsWaitingSingerReconnect()) {
    _reconnectTimeSynchronizer->UpdateReconnectTimer(App::Current().Time().Delta());
  } else if (!_start.IsPending()) {
    _start = StartReconnectTimerAsync();
  }
}

// Everybody does, for the role may go on in the middle of a turn.
void KaraokeSingerReconnectHandler::WatchTurn() {
  const auto playing = Turn();
  const std::int32_t turn = playing ? playing->Id : 0;
  bool isBegun = false, isLoading = false, isPerformed = false;
  for (const NetworkSongClock* clock :
       std::initializer_list<NetworkSongClock*>{_lyricTimeSynchronizer.Get(), ArchiveClock.Get()}) {
    if (!clock) continue;
    const bool isOnClock = clock->ReservationId() == turn;
    isBegun |= isOnClock;
    isLoading |= isOnClock && clock->IsLoading();
    // Movement counts whichever reservation the clock names, unlike the two flags above.
    isPerformed |= clock->IsMoving();
  }
  // On a slow line a song may take as long as it likes, until somebody else waits.
  const bool isInNobodysWay = isLoading && !_reservationSynchronizer->IsTurnAwaited();
  const bool isNew = std::exchange(_watchedTurn, turn) != turn;
  // A running reconnect wait resets the silence too, so that the silence limit can't cut that wait
  // short.
  if (isNew || turn == 0 || isPerformed || isInNobodysWay || IsWaitingSingerReconnect())
    _silence = 0;
  // Neither singing nor waiting resets the length, so LongestTurn bounds the turn as a whole.
  if (isNew || turn == 0) _turnLength = 0;
  _silence += App::Current().Time().Delta();
  _turnLength += App::Current().Time().Delta();
  // Until a clock names this turn the limit is 20 seconds; from then on it is LongestSilence.
  const double longest = isBegun ? KaraokeKeys::LongestSilence : LongestBeginning;
  const bool isInTime = _silence < longest && _turnLength < KaraokeKeys::LongestTurn;
  // The other clients keep counting past the limit, so one that becomes the master acts at once.
  if (isInTime || !IsMasterClient()) return;
  // Both counts start again, or the event would go out in each frame until the turn ends.
  _silence = _turnLength = 0;
  _onSingerDisconnectImmediate.Publish();
}

Task<> KaraokeSingerReconnectHandler::StartReconnectTimerAsync() {
  const double timeout = MasterDataManager::Current()
                             .Basic->TryGetValue("KARAOKE_RECONNECT_TIMEOUT")
                             .value_or(DefaultReconnectTimeout);
  return _reconnectTimeSynchronizer->StartReconnectTimerAsync(static_cast<float>(timeout / 1000));
}

Task<> KaraokeSingerReconnectHandler::StopReconnectTimerAsync() {
  return _reconnectTimeSynchronizer->StopReconnectTimerAsync();
}

Task<bool> KaraokeSingerReconnectHandler::WaitSingerReconnectionAsync(CancelToken token) {
  // A copy of its own, so that a Setup during the wait doesn't change which synchronizer is asked.
  const Ref<NetworkReconnectTimeSynchronizer> timer = _reconnectTimeSynchronizer;
  co_await WaitUntil([timer] { return !timer || !timer->IsWaitingReconnect(); }, token);
  // Stopping the timer leaves the remaining seconds as they are, while a timeout comes only at 0
  // or below. Stopped with 12 seconds left, this yields true; without a synchronizer it yields
  // false.
  co_return timer && timer->ReconnectTimeRemaining() > 0;
}

}  // namespace Zorvan
