/*
 * Turns the callbacks of whichever runner is active into streams that outlast it, so that
 * listeners need not subscribe again for each session. Nothing is stored here: each callback
 * publishes what it was given, and Dispose completes all streams.
 */
#include "app/realtime/session/SessionEvent.h"

#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

void SessionEvent::Dispose() {
  _shutdown.Complete();
  _playerJoined.Complete();
  _playerLeft.Complete();
  _playerCountChange.Complete();
  _masterClientChange.Complete();
  _disconnectedFromServer.Complete();
  _sessionListUpdated.Complete();
}

void SessionEvent::OnPlayerJoined(SessionRunner& runner, PlayerRef player) {
  _playerJoined.Publish({&runner, player});
  // Published second, so whoever listens for arrivals hears of the player before the new count is
  // told. The number is read from the session and not counted here.
  _playerCountChange.Publish(runner.Session().PlayerCount);
}

void SessionEvent::OnPlayerLeft(SessionRunner& runner, PlayerRef player) {
  _playerLeft.Publish(player);
  _playerCountChange.Publish(runner.Session().PlayerCount);
}

void SessionEvent::OnMasterClientChanged(SessionRunner&, PlayerRef master) {
  _masterClientChange.Publish(master);
}

void SessionEvent::OnSessionListUpdated(SessionRunner&, const std::vector<SessionInfo>& list) {
  _sessionListUpdated.Publish(list);
}

void SessionEvent::OnDisconnectedFromServer(SessionRunner&) {
  _disconnectedFromServer.Publish();
}

void SessionEvent::OnShutdown(SessionRunner&, SessionShutdownReason reason) {
  _shutdown.Publish(reason);
}

}  // namespace Zorvan
