/*
 * Connects the push service to the app. A message opened from the tray is followed to where it
 * leads. One that arrives unopened goes down a chain of checks: friend requests and presents have
 * their own notices, then come banners, and the rest goes to the device's tray, with an extra
 * in-app notice for room invitations. The token is kept for others to read.
 */
#include "app/social/notifications/ServerNotificationManager.h"

#include "app/core/MainSystem.h"
#include "app/room/visit/UserRoomScene.h"
#include "app/social/friends/FriendRequestNotice.h"
#include "app/social/friends/FriendView.h"
#include "app/social/notifications/ArrivalNotice.h"
#include "app/social/notifications/LocalNotificationManager.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/social/notifications/NotificationPrefs.h"
#include "app/social/notifications/PresentNotice.h"
#include "app/social/notifications/banner/InAppNotificationManager.h"
#include "app/social/notifications/banner/InAppNotificationUtilities.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/UserSettings.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr int TrayDelaySeconds = 5;

DevicePush& Push() {
  return *Platform::Current().Device().Push;
}

// The switch for all notifications outranks the finer ones. A stream start then depends on
// TellsOfStreams as well, while another kind, such as a room invitation, passes with the first
// alone.
bool IsWantedInTray(const std::string* kind) {
  if (!UserSettings::Current().IsAllNotification.Value()) return false;
  // What has no kind is news for everybody.
  if (!kind) return Prefs::NewsNotification.Get();
  return *kind != InAppNotificationUtilities::STREAM_START ||
         InAppNotificationUtilities::TellsOfStreams();
}

// Not every desktop shows notifications, and a friend waits in their room.
void TellOfInvitation(const PushMessage& message) {
  const std::string* host = message.Find("characterId");
  // The id is copied, because the notice may ask this after the message has gone.
  const auto isThere = [host = host ? *host : ""] {
    const auto* room = App::Current().Scenes().FindFirst<UserRoomScene>();
    return room && room->IsRoomOf(host);
  };
  if (isThere()) return;
  FriendView::LookAgainIfOpen();
  // The menu is marked before the check for sight, so the mark waits for a user who comes back
  // later.
  GlobalUIManager::Current().ShowMenuNotice(true);
  if (Platform::Current().Device().Life.IsOutOfSight()) return;
  constexpr const char* kind = NotificationManager::USER_MYROOM_INVITE;
  // The caller has made sure that Visible is set.
  ArrivalNotice{.Text = message.Visible->Body,
                .OnTap = [] { NotificationManager::HandleNotification(kind); },
                .IsThere = isThere}
      .ShowInApp();
}

}  // namespace

void ServerNotificationManager::Initialize() {
  // The handlers come first, so that nothing which arrives upon subscribing finds them empty.
  Push().OnMessage = OnPushMessageReceived;
  Push().OnToken = [this](const std::string& token) { OnPushTokenReceived(token); };
  Push().Subscribe(TOPIC);
  Push().RequestPermission();
  Push().FetchToken([this](const std::optional<std::string>& token) {
    // A fetch without a result keeps the token that OnToken may have set meanwhile.
    if (token) _token = *token;
  });
}

// The token handler holds this object, so it must be cleared before the object goes.
void ServerNotificationManager::Dispose() {
  Push().OnMessage = nullptr;
  Push().OnToken = nullptr;
}

void ServerNotificationManager::OnPushMessageReceived(const PushMessage& message) {
  message.IsOpenedFromTray ? HandleOpenedMessage(message) : HandleUnOpenedMessage(message);
}

void ServerNotificationManager::HandleOpenedMessage(const PushMessage& message) {
  // The JSON under "data" goes first. If it is there but cannot be parsed, nothing is opened.
  if (const std::string* json = message.Find("data")) {
    if (const auto data = NotificationData::TryParse(*json)) {
      NotificationManager::HandleNotification(data->Kind);
    }
  } else if (const std::string* kind = message.Find(NotificationData::KIND_KEY_NAME)) {
    NotificationManager::HandleNotification(*kind);
  }
}

// The device shows nothing by itself of what arrives while the app is in front.
void ServerNotificationManager::HandleUnOpenedMessage(const PushMessage& message) {
  const std::string* kind = message.Find(NotificationData::KIND_KEY_NAME);
  if (kind && *kind == FriendRequestNotice::KIND) return FriendRequestNotice::Show(message);
  if (kind && *kind == FriendRequestNotice::APPROVED_KIND) {
    return FriendRequestNotice::ShowApproved(message);
  }
  if (kind && *kind == PresentNotice::KIND) return PresentNotice::Show(message);
  if (const auto banner = InAppNotificationUtilities::TryCreateInAppNotificationData(message)) {
    MainSystem::Instance()->InAppNotificationManager->ScheduleNotification(banner);
    // Who opens this finds the banner.
    if (Platform::Current().Device().Life.IsOutOfSight() && IsWantedInTray(kind)) {
      NotificationManager::LocalNotification().ScheduleNotificationImmediately(
          message.Visible->Title, message.Visible->Body, 1);
    }
    return;
  }
  // An invitation that fails this check gets no in-app notice either, since that is sent at the
  // end of this method.
  if (!message.Visible || !IsWantedInTray(kind)) return;
  NotificationManager::LocalNotification().ScheduleNotification(
      message.Visible->Title, message.Visible->Body, TrayDelaySeconds, 1,
      kind ? NotificationData(*kind).ToJson() : "");
  if (kind && *kind == NotificationManager::USER_MYROOM_INVITE) TellOfInvitation(message);
}

}  // namespace Zorvan
