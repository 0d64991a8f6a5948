/*
 * Turns a push message about a present into a notice, and a tap on it passes the kind to
 * NotificationManager.
 */
#include "app/social/notifications/PresentNotice.h"

#include "app/social/SocialTexts.h"
#include "app/social/notifications/ArrivalNotice.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/social/notifications/NotificationPrefs.h"
#include "engine/device/DeviceNotifications.h"

namespace Zorvan {

void PresentNotice::Show(const PushMessage& message) {
  const std::string* name = message.Find("name");
  // The name is required even when the message brings its own visible text, which is then shown
  // instead of ours.
  if (!name || !Prefs::PresentNotification.Get()) return;
  ArrivalNotice{.Title = Texts::PresentArrivedTitleText(),
                .Text = message.Visible ? message.Visible->Body : Texts::PresentArrivedText({*name}),
                .Kind = KIND,
                .OnTap = [] { NotificationManager::HandleNotification(KIND); }}
      .Show();
}

}  // namespace Zorvan
