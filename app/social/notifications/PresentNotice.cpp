#include "app/social/notifications/PresentNotice.h"

#include <string>

#include "app/social/notifications/LocalNotificationManager.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/text/LocalizeUtil.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"
#include "engine/text/Plain.h"

namespace Zorvan {

void PresentNotice::Show(const PushMessage& message) {
  constexpr int shownSeconds = 8;
  const std::string* name = message.Find("name");
  if (!name) return;
  const std::string text = LocalizeUtil::GetLocalizeText(*name + "さんからプレゼントが届きました。",
                                                         *name + " has sent you a present.");
  if (Platform::Current().Device().Life.IsOutOfSight()) {
    const std::string title = LocalizeUtil::GetLocalizeText("プレゼント", "A present");
    NotificationManager::LocalNotification().ScheduleNotification(title, text, 0, 1, "");
  } else if (auto* notices = App::Current().Scenes().FindFirst<AppPushNotifyManager>()) {
    notices->CreateNotify(Plain(text), nullptr, shownSeconds,
                          [] { SharedScreen<ItemBoxParam>::Open(); });
  }
}

}  // namespace Zorvan
