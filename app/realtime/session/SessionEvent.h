#pragma once

#include <vector>

#include "engine/core/Stream.h"
#include "engine/realtime/ISessionCallbacks.h"
#include "engine/realtime/SessionInfo.h"

namespace Zorvan {

// What the runners of all sessions of this run report.
class SessionEvent : public ISessionCallbacks {
 public:
  struct Arrival {
    SessionRunner* Runner;
    PlayerRef Player;
  };

  // Whatever ended the session; also after a start that failed.
  Stream<SessionShutdownReason>& Shutdown() { return _shutdown; }
  // Also for the local player.
  Stream<Arrival>& PlayerJoined() { return _playerJoined; }
  Stream<PlayerRef>& PlayerLeft() { return _playerLeft; }
  // Right after each of the two above.
  Stream<int>& PlayerCountChange() { return _playerCountChange; }
  Stream<PlayerRef>& MasterClientChange() { return _masterClientChange; }
  Stream<Unit>& DisconnectedFromServer() { return _disconnectedFromServer; }
  Stream<std::vector<SessionInfo>>& SessionListUpdated() { return _sessionListUpdated; }
  void Dispose();

  void OnPlayerJoined(SessionRunner& runner, PlayerRef player) override;
  void OnPlayerLeft(SessionRunner& runner, PlayerRef player) override;
  void OnMasterClientChanged(SessionRunner& runner, PlayerRef master) override;
  void OnSessionListUpdated(SessionRunner& runner, const std::vector<SessionInfo>& list) override;
  void OnDisconnectedFromServer(SessionRunner& runner) override;
  void OnShutdown(SessionRunner& runner, SessionShutdownReason reason) override;

 private:
  Subject<SessionShutdownReason> _shutdown;
  Subject<Arrival> _playerJoined;
  Subject<PlayerRef> _playerLeft;
  Subject<int> _playerCountChange;
  Subject<PlayerRef> _masterClientChange;
  Subject<> _disconnectedFromServer;
  Subject<std::vector<SessionInfo>> _sessionListUpdated;
};

}  // namespace Zorvan
