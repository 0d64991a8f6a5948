/*
 * Reports the start and end of analytics sessions as the user logs in, pauses, resumes, returns to
 * the title or quits. Every start gets a new session id, and both kinds of event pass through one
 * check that drops repeats and events without a signed-in user.
 */
#include "app/core/analytics/AnalyticsSessionManager.h"

#include "app/core/Startup.h"

namespace Zorvan {

// Seconds in which an event of the same kind is not sent again.
constexpr float SendTimeSpan = 0.5f;

void AnalyticsSessionManager::Initialize() {
  Startup::InstantiateResident<AnalyticsSessionManager>("AnalyticsSessionManager");
}

void AnalyticsSessionManager::OnLogin() {
  _isLogin = true;
  Begin();
}

// The end has to be sent first: with the id cleared or the login flag down, TrySendSessionEvent
// would drop it.
void AnalyticsSessionManager::OnReturnTitle() {
  TrySendSessionEvent(EventSessionType::End);
  AnalyticsEventSender::Session().clear();
  _isLogin = false;
}

void AnalyticsSessionManager::OnEachFrame() {
  _sendTimer += App::Current().Time().Delta();
}

void AnalyticsSessionManager::OnAppPaused(bool paused) {
  paused ? TrySendSessionEvent(EventSessionType::End) : Begin();
}

void AnalyticsSessionManager::OnAppQuitting() {
  TrySendSessionEvent(EventSessionType::End);
}

void AnalyticsSessionManager::Begin() {
  AnalyticsEventSender::Session() = NewHistoryId();
  TrySendSessionEvent(EventSessionType::Start);
}

void AnalyticsSessionManager::TrySendSessionEvent(EventSessionType sessionType) {
  const auto& user = AnalyticsEventSender::CurrentUser();
  if (!_isLogin || AnalyticsEventSender::Session().empty() || !user || user().Id.empty()) return;
  // Only a repeat of the same kind is held back. An End 0.2 seconds after a Start goes out, a
  // second End 0.2 seconds after the first does not.
  if (sessionType == _latestSendSessionType && _sendTimer < SendTimeSpan) return;
  _latestSendSessionType = sessionType;
  AnalyticsEventSender::SendUserSession(sessionType);
  _sendTimer = 0;
}

}  // namespace Zorvan
