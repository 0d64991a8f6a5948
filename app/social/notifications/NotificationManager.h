#pragma once

#include <string>

namespace Zorvan {

class LocalNotificationManager;
class ServerNotificationManager;

// Where all that leads into the app from outside arrives: links, and notifications that the user
// has opened. Each becomes one action; the ways themselves are the DeeplinkNavigator's.
class NotificationManager {
 public:
  // The kind that leads to the friend list, where a room that is open is marked.
  static constexpr const char* USER_MYROOM_INVITE = "UserMyroomInvite";

  // Once, at the splash.
  static void Initialize();
  // With the link that launched the app, once there is master data.
  static void Start(const std::string& launchUrl);
  // False for a kind that leads nowhere.
  static bool HandleNotification(const std::string& kind);

  static LocalNotificationManager& LocalNotification();
  static ServerNotificationManager& ServerNotification();

 private:
  class AppListener;

  static void HandleDeeplink(const std::string& url);
  static void OnPauseChanged(bool paused);
};

}  // namespace Zorvan
