#pragma once

#include <functional>
#include <string>

#include "app/karaoke/rooms/NetworkReconnectTimeSynchronizer.h"

namespace Zorvan {

class NetworkKaraokeLyricTimeSynchronizer;
class NetworkKaraokeReservationSynchronizer;

// Has a karaoke room wait for a singer who drops out in the middle of a song.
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
  // The song's reserver has left when there was nothing to wait for.
  Stream<Unit>& OnSingerDisconnectImmediate() { return _onSingerDisconnectImmediate; }

  // Who performs an archive that plays for all; empty when none does.
  std::function<std::string()> ArchiveHostUserId;

 private:
  void OnPlayerConnect(const std::string& userId);
  void OnPlayerDisconnect(const NetworkReconnectTimeSynchronizer::Left& member);
  bool IsPerforming(const std::string& userId) const;

  Ref<NetworkReconnectTimeSynchronizer> _reconnectTimeSynchronizer;
  Ref<NetworkKaraokeLyricTimeSynchronizer> _lyricTimeSynchronizer;
  Ref<NetworkKaraokeReservationSynchronizer> _reservationSynchronizer;
  Subject<> _onSingerReconnectTimeout, _onSingerDisconnectImmediate;
  SubscriptionBag _disposable;
  bool _isUpdateEnabled = false, _isSingerReconnected = false;
  Task<> _start, _stop;
};

}  // namespace Zorvan
