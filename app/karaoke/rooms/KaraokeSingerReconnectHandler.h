#pragma once

#include <string>

#include "app/karaoke/rooms/NetworkReconnectTimeSynchronizer.h"
#include "app/karaoke/rooms/ReservationInfo.h"

namespace Zorvan {

class NetworkKaraokeLyricTimeSynchronizer;
class NetworkKaraokeReservationSynchronizer;
class NetworkSongClock;

// Has a karaoke room wait for a singer who drops out, and go on from one who is there and does nothing.
class KaraokeSingerReconnectHandler {
 public:
  void Setup(NetworkReconnectTimeSynchronizer* reconnectTimeSynchronizer,
             NetworkKaraokeLyricTimeSynchronizer* lyricTimeSynchronizer,
             NetworkKaraokeReservationSynchronizer* reservationSynchronizer);
  // Once a frame.
  void Update();
  void Dispose() { _disposable.Clear(); }

  bool IsMasterClient() const;
  bool IsWaitingSingerReconnect() const;
  // Whether the singer came back in time.
  Task<bool> WaitSingerReconnectionAsync(CancelToken token);
  Task<> StartReconnectTimerAsync();
  Task<> StopReconnectTimerAsync();

  Stream<Unit>& OnSingerReconnectTimeout() { return _onSingerReconnectTimeout; }
  // The song's reserver has left when there was nothing to wait for, has not performed for long, or
  // keeps the stage.
  Stream<Unit>& OnSingerDisconnectImmediate() { return _onSingerDisconnectImmediate; }

  // Of the archives that play for all. None until the room has it.
  Ref<NetworkSongClock> ArchiveClock;

 private:
  void OnPlayerDisconnect(const NetworkReconnectTimeSynchronizer::Left& member);
  std::optional<ReservationInfo> Turn() const;
  void WatchTurn();
  void WaitForSinger();

  Ref<NetworkReconnectTimeSynchronizer> _reconnectTimeSynchronizer;
  Ref<NetworkKaraokeLyricTimeSynchronizer> _lyricTimeSynchronizer;
  Ref<NetworkKaraokeReservationSynchronizer> _reservationSynchronizer;
  Subject<> _onSingerReconnectTimeout, _onSingerDisconnectImmediate;
  SubscriptionBag _disposable;
  // Whose singer is no longer waited for. It is about to end.
  std::int32_t _givenUpTurn = 0;
  // How long this turn takes, and how long nothing has happened in it that somebody waits for.
  std::int32_t _watchedTurn = 0;
  double _turnLength = 0, _silence = 0;
  Task<> _start, _stop;
};

}  // namespace Zorvan
