/*
 * Carries out the manager's calls on the device's tray, through a runner for Android that the
 * constructor creates. Initialize registers the channel and must run before anything is scheduled,
 * because Android 8 and later show no notification without a registered channel. What goes in as
 * customParam comes back from GetLastNotificationMessage as parsed data.
 */
#include "app/social/notifications/LocalNotificationManager.h"

#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

class LocalNotificationManager::AndroidRunner : public Runner {
 public:
  // Devices keep the user's choices under this id, so it stays as it is spelled.
  static constexpr const char* ANDROID_CHANNEL_ID = "AndroidCannelId";

  void Initialize() override {
    constexpr int High = 4;
    Tray().Register({.Id = ANDROID_CHANNEL_ID,
                     .Name = "Zorvan",
                     .Description = "Description",
                     .Importance = High});
  }

  void ScheduleNotification(const std::string& title, const std::string& message, int elapsedTime,
                            int badgeCount, const std::string& customParam) override {
    Tray().Schedule({.Channel = ANDROID_CHANNEL_ID,
                     .Title = title,
                     .Text = message,
                     .SmallIcon = "icon_small",
                     .LargeIcon = "icon_large",
                     .DelaySeconds = static_cast<double>(elapsedTime),
                     .Number = badgeCount,
                     .IsRemovedOnTap = true,
                     .Data = customParam});
  }

  void CancelAllNotifications() override {
    // Takes back both the notifications still waiting for their time and those already in the
    // tray.
    Tray().CancelScheduled();
    Tray().RemoveShown();
  }

  std::optional<NotificationMessage> GetLastNotificationMessage() const override {
    const std::optional<TrayNotification>& last = Tray().LastOpened();
    if (!last) return std::nullopt;
    // Data is empty when the text is not the JSON of a NotificationData, while title and text are
    // still returned, so callers must check both the message and its Data.
    return NotificationMessage{last->Title, last->Text, NotificationData::TryParse(last->Data)};
  }

 private:
  static DeviceTray& Tray() { return *Platform::Current().Device().Tray; }
};

LocalNotificationManager::LocalNotificationManager() : _runner(std::make_unique<AndroidRunner>()) {}

}  // namespace Zorvan
