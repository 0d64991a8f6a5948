#include "app/social/friends/FriendRequestNotice.h"

#include <string>

#include "app/social/SocialTexts.h"
#include "app/social/notifications/ArrivalNotice.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/device/DeviceNotifications.h"

namespace Zorvan {

void FriendRequestNotice::Show(const PushMessage& message) {
  const std::string* name = message.Find("name");
  if (!name) return;
  GlobalUIManager::Current().ShowMenuNotice(true);
  constexpr const char* kind = NotificationManager::USER_MYROOM_INVITE;
  ArrivalNotice{.Title = Texts::FriendRequestArrivedTitleText(),
                .Text = Texts::FriendRequestArrivedText({*name}),
                .Kind = kind,
                .OnTap = [] { NotificationManager::HandleNotification(kind); }}
      .Show();
}

}  // namespace Zorvan
