#pragma once

#include <string>

#include "engine/core/Task.h"
#include "engine/realtime/AuthenticationValues.h"
#include "engine/realtime/SessionShutdownReason.h"

namespace Zorvan {

// Lets its holder in at the relay: once, and only for a moment.
struct RelayTicket {
  // Asks the city. One that doesn't answer is asked again for some seconds: it may be restarting.
  static Task<RelayTicket> RequestAsync(std::string appId, AuthenticationValues values,
                                        CancelToken token);

  // Ok, or why there is no ticket.
  SessionShutdownReason Refusal = SessionShutdownReason::Ok;
  std::string Code = {};
  std::string Host = {};
  int Port = 0;
};

}  // namespace Zorvan
