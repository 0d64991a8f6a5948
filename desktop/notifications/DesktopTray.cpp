#include "desktop/notifications/DesktopTray.h"

#include "engine/device/Device.h"

namespace Zorvan {

DesktopTray::DesktopTray(Device& device, Desktop desktop)
    : DeviceTray(device.Life), _device(device), _desktop(std::move(desktop)) {}

void DesktopTray::Schedule(TrayNotification notification) {
  const double at = _now + notification.DelaySeconds;
  _due.emplace(at, std::move(notification));
}

void DesktopTray::Update(double now) {
  _now = now;
  while (!_due.empty() && _due.begin()->first <= now) {
    const TrayNotification notification = _due.extract(_due.begin()).mapped();
    _desktop.Show(notification.Title, notification.Text, [this, notification] {
      _desktop.RaiseWindow();
      _device.Life.Return();
      // The app heeds only the latest that brings it back, and here several may be clicked in turn.
      _device.Push->Receive({.IsOpenedFromTray = true, .Data = {{"data", notification.Data}}});
    });
  }
}

}  // namespace Zorvan
