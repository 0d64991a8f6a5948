#pragma once

#include <array>

#include "engine/core/Stream.h"

namespace Zorvan {

// Raises an alert when the voices have been slow for a while; seldom, and not right after the
// start.
class RoundTripTimeWatcher {
 public:
  static constexpr int WATCH_FRAME = 30;
  static constexpr float CONNECTION_ALERT_COOLDOWN = 300;
  static constexpr float CONNECTION_ALERT_PING_VALUE = 250;

  Subject<> OnAlertLowRTT;

  void SetEnable(bool enable) { _enable = enable; }
  // Once a frame.
  void Update();
  // Milliseconds.
  float Average() const;

 private:
  std::array<int, WATCH_FRAME> _roundTripTimes{};
  int _roundTripTimeIndex = 0;
  float _connectWarningCooldown = 15;
  bool _enable = false;
};

}  // namespace Zorvan
