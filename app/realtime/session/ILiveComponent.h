#pragma once

#include "app/core/TaskCompletionStatus.h"
#include "engine/core/Task.h"
#include "engine/realtime/SessionShutdownReason.h"

namespace Zorvan {

class SessionRunner;
struct SessionParam;

// Joins and leaves together with the session: voice and chat.
class ILiveComponent {
 public:
  virtual ~ILiveComponent() = default;

  // Anything but Succeed fails the start.
  virtual Task<TaskCompletionStatus> JoinSessionAsync(Ref<SessionRunner> runner, SessionParam param,
                                                      CancelToken token) = 0;
  // Also without a join before it.
  virtual void OnShutdown(SessionShutdownReason reason) = 0;
};

}  // namespace Zorvan
