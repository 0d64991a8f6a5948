/*
 * Keeps the latest round trip times in a ring and raises an alert when their average reaches the
 * limit.
 */
#include "app/realtime/voice/RoundTripTimeWatcher.h"

#include <numeric>

#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"

namespace Zorvan {

void RoundTripTimeWatcher::Update() {
  if (!_enable) return;
  _roundTripTimes[_roundTripTimeIndex] = LiveSessionManager::Instance()->Voice().RoundTripTime();
  _roundTripTimeIndex = (_roundTripTimeIndex + 1) % WATCH_FRAME;
  // Samples are still taken during the cooldown; just the check waits.
  if (_connectWarningCooldown > 0) {
    _connectWarningCooldown -= App::Current().Time().Delta();
  } else if (Average() >= CONNECTION_ALERT_PING_VALUE) {
    _connectWarningCooldown = CONNECTION_ALERT_COOLDOWN;
    OnAlertLowRTT.Publish();
  }
}

float RoundTripTimeWatcher::Average() const {
  // Slots not yet filled count as 0: ten samples of 600 average 200.
  return std::accumulate(_roundTripTimes.begin(), _roundTripTimes.end(), 0.f) / WATCH_FRAME;
}

}  // namespace Zorvan
