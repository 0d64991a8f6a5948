#pragma once

#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/session/SessionJoinResult.h"

namespace Zorvan {

// What a live service answers for a join.
struct LiveServiceReply {
  TaskCompletionStatus Status() const { return Result.Status; }

  SessionJoinResult Result;
  Ref<ILiveSessionManager> SessionManager;
};

}  // namespace Zorvan
