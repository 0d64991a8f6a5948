#pragma once

#include <string>

#include "app/karaoke/rooms/KaraokeSlots.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedSlots.h"

namespace Zorvan {

// How long a karaoke room still waits for a singer who has dropped out. All see it; the master
// client counts, and whoever becomes the master goes on.
class NetworkReconnectTimeSynchronizer : public ReplicatedBehaviour {
 public:
  struct Left {
    std::string UserId, CharacterId;
  };

  bool IsWaitingReconnect() const { return IsSpawned() && _wait.IsWaiting; }
  // Seconds.
  float ReconnectTimeRemaining() const { return IsSpawned() ? _wait.Remaining.Value() : 0; }

  Task<> StartReconnectTimerAsync(float reconnectTimeout, CancelToken token = {});
  Task<> StopReconnectTimerAsync(CancelToken token = {});
  void UpdateReconnectTimer(float deltaTime);

  // The user's id.
  Stream<std::string>& OnPlayerConnectStream() { return _onConnect; }
  Stream<Left>& OnPlayerDisconnectStream() { return _onDisconnect; }
  Stream<Unit>& OnRPCPlayerReconnectTimeoutStream() { return _onTimeout; }

 protected:
  void Spawned() override;
  void Despawned(SessionRunner&) override { _members.Clear(); }

 private:
  RPC(All, RPC_ReconnectTimeout);

  ReconnectTimeSlots<ReplicatedSlots> _wait{this};

  Subject<std::string> _onConnect;
  Subject<Left> _onDisconnect;
  Subject<> _onTimeout;
  SubscriptionBag _members;
  Task<> _taking;
};

}  // namespace Zorvan
