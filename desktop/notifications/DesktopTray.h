#pragma once

#include <functional>
#include <map>

#include "engine/device/DeviceNotifications.h"

namespace Zorvan {

struct Device;

// The phone's tray, played by the desktop's notifications.
class DesktopTray : public DeviceTray {
 public:
  struct Desktop {
    std::function<void(const std::string& title, const std::string& text,
                       std::function<void()> onClick)>
        Show;
    std::function<void()> RemoveAll;
    std::function<void()> RaiseWindow;
  };

  DesktopTray(Device& device, Desktop desktop);

  void Schedule(TrayNotification notification) override;
  void CancelScheduled() override { _due.clear(); }
  void RemoveShown() override { _desktop.RemoveAll(); }

  // In every turn of the loop, with the seconds of any clock.
  void Update(double now);

 private:
  Device& _device;
  Desktop _desktop;
  std::multimap<double, TrayNotification> _due;
  double _now = 0;
};

}  // namespace Zorvan
