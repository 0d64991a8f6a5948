/*
 * Turns a push message about a performer's stream into banner data, and answers whether the
 * settings let such banners through at all. The two checks are separate: the factory looks at the
 * performer's own switch but not at the general ones, which TellsOfStreams reads.
 */
#include "app/social/notifications/banner/InAppNotificationUtilities.h"

#include "app/social/notifications/NotificationData.h"
#include "app/social/notifications/banner/LiveStartNotificationData.h"
#include "app/social/records/InAppNotificationKindExtensions.h"
#include "app/user/UserSettings.h"
#include "engine/device/DeviceNotifications.h"

namespace Zorvan::InAppNotificationUtilities {

bool TellsOfStreams() {
  const UserSettings& settings = UserSettings::Current();
  return settings.IsAllNotification.Value() &&
         InAppNotificationKindExtensions::Contains(settings.InAppNotificationAllowable.Value(),
                                                   InAppNotificationKind::LiveStart);
}

InAppNotificationDataPtr TryCreateInAppNotificationData(const PushMessage& message) {
  const std::string* kind = message.Find(NotificationData::KIND_KEY_NAME);
  const std::string* userId = message.Find("userId");
  // Each optional part is tested before it is dereferenced, so a message without a kind, a user id
  // or a visible part yields null.
  if (!kind || *kind != STREAM_START || !userId || !message.Visible) return nullptr;
  if (!UserSettings::Current().GetEnabledNotification(*userId)) return nullptr;
  return std::make_shared<LiveStartNotificationData>(0, message.Visible->Title,
                                                     message.Visible->Body, *userId);
}

}  // namespace Zorvan::InAppNotificationUtilities
