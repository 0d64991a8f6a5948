#pragma once

#include <functional>
#include <string>

#include "desktop/links/LinkInbox.h"
#include "desktop/notifications/DesktopNotifier.h"
#include "desktop/notifications/PushReceiver.h"
#include "engine/core/MainQueue.h"
#include "engine/http/CurlHttpClient.h"

namespace Zorvan {

class DesktopStore;
class DesktopTray;
struct Device;

// What a phone does beside the app, also while the app is put away: it takes push messages, shows
// notifications, hands on links and tells the city what was bought. Make it before the app starts.
class DesktopShell {
 public:
  DesktopShell(Device& device, const std::string& cityUrl, const std::string& inboxFolder,
               const std::string& ordersFolder);

  std::function<void()> RaiseWindow = [] {};
  const LinkInbox& Links() const { return _links; }

  // In every turn of the window's loop.
  void Update();

 private:
  Device& _device;
  // The app's own queue stands still while it is put away.
  MainQueue _answers;
  CurlHttpClient _http;
  PushReceiver _push;
  DesktopNotifier _notifier;
  LinkInbox _links;
  // The device's.
  DesktopTray* _tray = nullptr;
  DesktopStore* _store = nullptr;
};

}  // namespace Zorvan
