#pragma once

#include <vector>

#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/SessionShutdownReason.h"

namespace Zorvan {

class SessionRunner;
struct SessionInfo;

// What a runner tells its owner.
class ISessionCallbacks {
 public:
  virtual ~ISessionCallbacks() = default;

  // The active players are up to date in both. A joiner hears of itself, not of those before it.
  virtual void OnPlayerJoined(SessionRunner& runner, PlayerRef player) {}
  virtual void OnPlayerLeft(SessionRunner& runner, PlayerRef player) {}
  // Not for the first master, whom a joiner finds.
  virtual void OnMasterClientChanged(SessionRunner& runner, PlayerRef master) {}
  // Right after a lobby was entered, also an empty one, and with each change.
  virtual void OnSessionListUpdated(SessionRunner& runner, const std::vector<SessionInfo>& list) {}
  // A runner that is not shut down in here does it itself, with CloudTimeout.
  virtual void OnDisconnectedFromServer(SessionRunner& runner) {}
  // Once, also after a failed start. The runner is shut down by now, and its objects are gone.
  virtual void OnShutdown(SessionRunner& runner, SessionShutdownReason reason) {}
};

}  // namespace Zorvan
