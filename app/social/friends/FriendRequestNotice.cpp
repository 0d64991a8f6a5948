#include "app/social/friends/FriendRequestNotice.h"

#include <set>
#include <string>

#include "app/social/links/DeeplinkNavigator.h"
#include "app/social/notifications/LocalNotificationManager.h"
#include "app/social/notifications/NotificationData.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/text/LocalizeUtil.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"
#include "engine/text/Plain.h"

namespace Zorvan {

namespace {

constexpr int ShownSeconds = 8;

// Whoever withdraws a request and sends it again is not heard twice.
const AppStatic<std::set<std::string>> Known;

void OpenFriends() {
  DeeplinkNavigator::TryNavigateAsync(DeeplinkNavigator::RequestTargetType::FriendView).Forget();
}

}  // namespace

void FriendRequestNotice::Show(const PushMessage& message) {
  const std::string* characterId = message.Find("characterId");
  const std::string* name = message.Find("name");
  if (!characterId || !name || !Known->insert(*characterId).second) return;
  GlobalUIManager::Current().ShowMenuNotice(true);
  const std::string text = LocalizeUtil::GetLocalizeText(
      *name + "さんからフレンド申請が届きました。", *name + " would like to be your friend.");
  if (Platform::Current().Device().Life.IsOutOfSight()) {
    const std::string title = LocalizeUtil::GetLocalizeText("フレンド申請", "A friend request");
    NotificationManager::LocalNotification().ScheduleNotification(
        title, text, 0, 1, NotificationData("UserMyroomInvite").ToJson());
  } else if (auto* notices = App::Current().Scenes().FindFirst<AppPushNotifyManager>()) {
    notices->CreateNotify(Plain(text), nullptr, ShownSeconds, OpenFriends);
  }
}

}  // namespace Zorvan
