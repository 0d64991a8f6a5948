/*
 * Keeps the least, greatest and mean round trip of a running window. Update needs the seconds
 * since its last call, and Current shows the window still being filled.
 */
#pragma once

#include <limits>

#include "app/realtime/session/LiveSessionManager.h"

namespace Zorvan {

// The round trip over windows of ten seconds, in milliseconds.
class SessionPingLogger {
 public:
  static constexpr float LOG_INTERVAL = 10;

  struct Window {
    int Counter = 0;
    float TimeRemaining = LOG_INTERVAL;
    // The extremes start reversed so that the first sample replaces both.
    float MinimumPing = std::numeric_limits<float>::max();
    float MaximumPing = std::numeric_limits<float>::lowest();
    float AveragePing = 0;
  };

  explicit SessionPingLogger(ILiveSessionManager& manager) : _sessionManager(&manager) {}

  void Update(float deltaTime);
  void Reset() { _window = {}; }
  const Window& Current() const { return _window; }

 private:
  Ref<ILiveSessionManager> _sessionManager;
  Window _window;
};

}  // namespace Zorvan
