/*
 * Fixes when a banner is due and checks its kind against the user's settings.
 */
#include "app/social/notifications/banner/InAppNotificationData.h"

#include "app/masterdata/ServerDateTime.h"
#include "app/social/records/InAppNotificationKindExtensions.h"

namespace Zorvan {

// A delay of 90 counted from 12:00:00 is due at 12:01:30. Banners with an equal NotifyTime share a
// group in the manager.
InAppNotificationData::InAppNotificationData(double elapsedTime, std::string title,
                                             std::string message)
    : NotifyTime(ServerDateTime::Now().AddSeconds(elapsedTime)),
      Title(std::move(title)),
      Message(std::move(message)) {}

bool InAppNotificationData::IsAllowed() const {
  return InAppNotificationKindExtensions::Contains(
      UserSettings::Current().InAppNotificationAllowable.Value(), Kind());
}

}  // namespace Zorvan
