#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

class LiveSessionManager;

// A part of the session manager that works while a session runs.
class SessionComponent {
 public:
  virtual ~SessionComponent() = default;

  virtual void Initialize(LiveSessionManager& manager) = 0;
  // After each successful start.
  virtual Task<> StartSessionAsync(CancelToken token) = 0;
  // Also without a start before it.
  virtual void Shutdown() = 0;
};

}  // namespace Zorvan
