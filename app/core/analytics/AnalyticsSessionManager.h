#pragma once

#include "app/core/SingletonComponent.h"
#include "app/core/analytics/AnalyticsEventSender.h"

namespace Zorvan {

// Keeps the analytics session: from a login, or a return to the app, until the user leaves it.
class AnalyticsSessionManager : public SingletonComponent<AnalyticsSessionManager> {
 public:
  static void Initialize();

  void OnLogin();
  void OnReturnTitle();

 protected:
  void OnEachFrame() override;
  void OnAppPaused(bool paused) override;
  void OnAppQuitting() override;

 private:
  void Begin();
  void TrySendSessionEvent(EventSessionType sessionType);

  EventSessionType _latestSendSessionType = EventSessionType::None;
  float _sendTimer = 0;
  bool _isLogin = false;
};

}  // namespace Zorvan
