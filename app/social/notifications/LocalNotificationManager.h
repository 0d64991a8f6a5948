#pragma once

#include <memory>
#include <optional>
#include <string>

#include "app/social/notifications/NotificationData.h"

namespace Zorvan {

// The notifications that the app itself puts into the device's tray.
class LocalNotificationManager {
 public:
  class Runner {
   public:
    virtual ~Runner() = default;

    virtual void Initialize() = 0;
    virtual void ScheduleNotification(const std::string& title, const std::string& message,
                                      int elapsedTime, int badgeCount,
                                      const std::string& customParam) = 0;
    virtual void CancelAllNotifications() = 0;
    virtual std::optional<NotificationMessage> GetLastNotificationMessage() const = 0;
  };

  LocalNotificationManager();

  void Initialize() { _runner->Initialize(); }
  void ScheduleNotificationImmediately(const std::string& title, const std::string& message,
                                       int badgeCount) {
    ScheduleNotification(title, message, 1, badgeCount, "");
  }
  // So many seconds from now. The parameter is empty, or the JSON of a NotificationData.
  void ScheduleNotification(const std::string& title, const std::string& message, int elapsedTime,
                            int badgeCount, const std::string& customParam) {
    _runner->ScheduleNotification(title, message, elapsedTime, badgeCount, customParam);
  }
  void ClearAllNotifications() { _runner->CancelAllNotifications(); }
  // The one through which the app was last opened.
  std::optional<NotificationMessage> GetLastNotificationMessage() const {
    return _runner->GetLastNotificationMessage();
  }

 private:
  class AndroidRunner;

  std::unique_ptr<Runner> _runner;
};

}  // namespace Zorvan
