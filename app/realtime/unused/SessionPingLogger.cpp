/*
 * Folds one round trip per call into the current window.
 */
#include "app/realtime/unused/SessionPingLogger.h"

namespace Zorvan {

void SessionPingLogger::Update(float deltaTime) {
  const float ping = _sessionManager->PlayerRTT() * 1000;
  const auto before = static_cast<float>(_window.Counter++);
  _window.MinimumPing = std::min(_window.MinimumPing, ping);
  _window.MaximumPing = std::max(_window.MaximumPing, ping);
  // The count before this sample weights the old mean: 40 over 3 samples and a new 80 give (80 +
  // 40 * 3) / 4 = 50.
  _window.AveragePing = (ping + _window.AveragePing * before) / (before + 1);
  _window.TimeRemaining -= deltaTime;
  if (_window.TimeRemaining <= 0) Reset();
}

}  // namespace Zorvan
