#pragma once

#include <string>

#include "engine/realtime/ReplicatedBehaviour.h"

namespace Zorvan {

// How long a karaoke room still waits for a singer who has dropped out. All see it; the master
// client counts, and whoever becomes the master goes on.
class NetworkReconnectTimeSynchronizer : public ReplicatedBehaviour {
 public:
  struct Left {
    std::string UserId, CharacterId;
  };

  bool IsWaitingReconnect() const { return IsSpawned() && _isWaitingReconnect; }
  // Seconds.
  float ReconnectTimeRemaining() const { return IsSpawned() ? _reconnectTimeRemaining.Value() : 0; }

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

  REPLICATED(bool, _isWaitingReconnect);
  REPLICATED(float, _reconnectTimeRemaining);

  Subject<std::string> _onConnect;
  Subject<Left> _onDisconnect;
  Subject<> _onTimeout;
  SubscriptionBag _members;
  Task<> _taking;
};

}  // namespace Zorvan
