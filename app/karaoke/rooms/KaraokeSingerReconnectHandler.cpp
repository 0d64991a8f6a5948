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

constexpr double DefaultReconnectTimeout = 30'000;
// Seconds that a singer may take until the others hear that the song loads.
constexpr double LongestBeginning = 20;

}  // namespace

void KaraokeSingerReconnectHandler::Setup(
    NetworkReconnectTimeSynchronizer* reconnectTimeSynchronizer,
    NetworkKaraokeLyricTimeSynchronizer* lyricTimeSynchronizer,
    NetworkKaraokeReservationSynchronizer* reservationSynchronizer) {
  _disposable.Clear();
  _reconnectTimeSynchronizer = reconnectTimeSynchronizer;
  _lyricTimeSynchronizer = lyricTimeSynchronizer;
  _reservationSynchronizer = reservationSynchronizer;
  reconnectTimeSynchronizer->OnPlayerConnectStream().Subscribe(
      _disposable, [this](const std::string& userId) { OnPlayerConnect(userId); });
  reconnectTimeSynchronizer->OnPlayerDisconnectStream().Subscribe(
      _disposable, [this](const NetworkReconnectTimeSynchronizer::Left& member) {
        OnPlayerDisconnect(member);
      });
  reconnectTimeSynchronizer->OnRPCPlayerReconnectTimeoutStream().Subscribe(_disposable, [this] {
    _isUpdateEnabled = false;
    _onSingerReconnectTimeout.Publish();
  });
  _isUpdateEnabled = IsWaitingSingerReconnect();
}

bool KaraokeSingerReconnectHandler::IsMasterClient() const {
  return _reconnectTimeSynchronizer && _reconnectTimeSynchronizer->IsSpawned() &&
         _reconnectTimeSynchronizer->IsMasterClient();
}

bool KaraokeSingerReconnectHandler::IsWaitingSingerReconnect() const {
  return _reconnectTimeSynchronizer && _reconnectTimeSynchronizer->IsWaitingReconnect();
}

bool KaraokeSingerReconnectHandler::IsPerforming(const std::string& userId) const {
  return (_lyricTimeSynchronizer && _lyricTimeSynchronizer->IsPerformedBy(userId)) ||
         (ArchiveClock && ArchiveClock->IsPerformedBy(userId));
}

std::optional<ReservationInfo> KaraokeSingerReconnectHandler::Turn() const {
  return _reservationSynchronizer ? _reservationSynchronizer->GetPlayingReservationInfo()
                                  : std::nullopt;
}

bool KaraokeSingerReconnectHandler::IsTurnOf(const std::string& userId) const {
  const auto* member = LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(userId);
  const auto turn = Turn();
  return turn && member && turn->ReservationCharacterId == member->characterIdValue();
}

void KaraokeSingerReconnectHandler::OnPlayerDisconnect(
    const NetworkReconnectTimeSynchronizer::Left& member) {
  if (IsWaitingSingerReconnect()) return;
  if (!IsPerforming(member.UserId)) {
    const auto playing = Turn();
    if (!playing || playing->ReservationCharacterId != member.CharacterId) return;
    // The song is over, but its reservation is not.
    if (_lyricTimeSynchronizer && _lyricTimeSynchronizer->ReservationId() == playing->Id)
      return _onSingerDisconnectImmediate.Publish();
  }
  _isUpdateEnabled = true;
  _isSingerReconnected = false;
}

void KaraokeSingerReconnectHandler::OnPlayerConnect(const std::string& userId) {
  if (!IsPerforming(userId) && !IsTurnOf(userId)) return;
  // Whoever is back before the wait has begun needs none.
  if (!IsWaitingSingerReconnect()) _isUpdateEnabled = _start.IsPending();
  _isSingerReconnected = !IsWaitingSingerReconnect() ||
                         _reconnectTimeSynchronizer->ReconnectTimeRemaining() > 0;
}

void KaraokeSingerReconnectHandler::Update() {
  WatchTurn();
  if (!IsMasterClient()) return;
  // Who has ended the song may have left before ending the wait.
  const bool isOver = _reservationSynchronizer && !_reservationSynchronizer->HasPlayingSong();
  if (isOver && IsWaitingSingerReconnect() && !_stop.IsPending()) _stop = StopReconnectTimerAsync();
  if (!_isUpdateEnabled) return;
  if (!IsWaitingSingerReconnect()) {
    if (!_start.IsPending()) _start = StartReconnectTimerAsync();
  } else if (!_isSingerReconnected) {
    _reconnectTimeSynchronizer->UpdateReconnectTimer(App::Current().Time().Delta());
  } else if (!_stop.IsPending()) {
    _stop = StopReconnectTimerAsync();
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
    isPerformed |= clock->IsMoving();
  }
  // On a slow line a song may take as long as it likes, until somebody else waits.
  const bool isInNobodysWay = isLoading && !_reservationSynchronizer->IsTurnAwaited();
  const bool isNew = std::exchange(_watchedTurn, turn) != turn;
  if (isNew || turn == 0 || isPerformed || isInNobodysWay || IsWaitingSingerReconnect())
    _silence = 0;
  if (isNew || turn == 0) _turnLength = 0;
  _silence += App::Current().Time().Delta();
  _turnLength += App::Current().Time().Delta();
  const double longest = isBegun ? KaraokeKeys::LongestSilence : LongestBeginning;
  const bool isInTime = _silence < longest && _turnLength < KaraokeKeys::LongestTurn;
  if (isInTime || !IsMasterClient()) return;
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
  _isUpdateEnabled = false;
  return _reconnectTimeSynchronizer->StopReconnectTimerAsync();
}

Task<bool> KaraokeSingerReconnectHandler::WaitSingerReconnectionAsync(CancelToken token) {
  const Ref<NetworkReconnectTimeSynchronizer> timer = _reconnectTimeSynchronizer;
  co_await WaitUntil([timer] { return !timer || !timer->IsWaitingReconnect(); }, token);
  co_return timer && timer->ReconnectTimeRemaining() > 0;
}

}  // namespace Zorvan
