#include "app/social/friends/FriendRequestNotice.h"

#include <set>
#include <string>

#include "app/social/SocialTexts.h"
#include "app/social/notifications/ArrivalNotice.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/AppStatic.h"
#include "engine/device/DeviceNotifications.h"

namespace Zorvan {

namespace {

// Whoever withdraws a request and sends it again is not heard twice.
const AppStatic<std::set<std::string>> Known;

}  // namespace

void FriendRequestNotice::Show(const PushMessage& message) {
  const std::string* characterId = message.Find("characterId");
  const std::string* name = message.Find("name");
  if (!characterId || !name || !Known->insert(*characterId).second) return;
  GlobalUIManager::Current().ShowMenuNotice(true);
  constexpr const char* kind = NotificationManager::USER_MYROOM_INVITE;
  ArrivalNotice{.Title = Texts::FriendRequestArrivedTitleText(),
                .Text = Texts::FriendRequestArrivedText({*name}),
                .Kind = kind,
                .OnTap = [] { NotificationManager::HandleNotification(kind); }}
      .Show();
}

}  // namespace Zorvan
