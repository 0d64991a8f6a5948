#pragma once

#include <string>

#include "engine/realtime/AuthenticationValues.h"
#include "engine/realtime/SessionInfo.h"

namespace Zorvan {

// Which session a runner is to join.
struct StartGameArgs {
  // Empty: any session of the lobby with room and with these properties, or else a new one.
  std::string SessionName;
  // Limit and properties count only for a session that this start creates.
  int PlayerCount = 0;
  SessionPropertyMap Properties;
  std::string CustomLobbyName;
  AuthenticationValues AuthValues;
  bool DisableClientSessionCreation = false;
};

}  // namespace Zorvan
