/*
 * Tells the user of an arrival in one of two ways: through the device's notifications while the
 * app is out of sight, otherwise by a message in the app. Show respects the user's notification
 * setting; a direct call of ShowInApp does not look at it.
 */
#include "app/social/notifications/ArrivalNotice.h"

#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/social/notifications/LocalNotificationManager.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "app/user/UserSettings.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"
#include "engine/text/Plain.h"

namespace Zorvan {

void ArrivalNotice::Show() const {
  if (!UserSettings::Current().IsAllNotification.Value()) return;
  if (!Platform::Current().Device().Life.IsOutOfSight()) return ShowInApp();
  NotificationManager::LocalNotification().ScheduleNotification(
      Title, Text, 0, 1, Kind.empty() ? "" : NotificationData(Kind).ToJson());
}

void ArrivalNotice::ShowInApp() const {
  constexpr int shownSeconds = 8;
  auto* notices = App::Current().Scenes().FindFirst<AppPushNotifyManager>();
  if (!notices) return;
  AppPushNotify* notice = notices->CreateNotify(Plain(Text), nullptr, shownSeconds, OnTap);
  if (!IsThere) return;
  // Closes the message when a main scene has loaded and the user is where it leads. IsThere is
  // copied, because the handler can run after this ArrivalNotice is gone.
  MainSystem::Instance()->SceneTransition->OnSceneMainBaseLoaded.Subscribe(
      notice, [notice, isThere = IsThere] {
        if (isThere()) notice->OnClose();
      });
}

}  // namespace Zorvan
