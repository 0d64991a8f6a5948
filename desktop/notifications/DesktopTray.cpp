#include "desktop/notifications/DesktopTray.h"

#include "engine/device/Device.h"

namespace Zorvan {

DesktopTray::DesktopTray(Device& device, Desktop desktop)
    : DeviceTray(device.Life), _device(device), _desktop(std::move(desktop)) {}

void DesktopTray::Schedule(TrayNotification notification) {
  const double at = _now + notification.DelaySeconds;
  _due.emplace(at, std::move(notification));
}

void DesktopTray::OnPush(PushMessage message) {
  if (!_device.Life.IsOutOfSight() || !message.Visible) {
    return _device.Push->Receive(std::move(message));
  }
  message.IsOpenedFromTray = true;
  _desktop.Show(message.Visible->Title, message.Visible->Body, [this, message] {
    _desktop.RaiseWindow();
    _device.Life.Return();
    _device.Push->Receive(message);
  });
}

void DesktopTray::Update(double now) {
  _now = now;
  while (!_due.empty() && _due.begin()->first <= now) {
    const TrayNotification notification = _due.extract(_due.begin()).mapped();
    _desktop.Show(notification.Title, notification.Text, [this, notification] {
      _desktop.RaiseWindow();
      // The app looks for it when it comes back, and on a desktop it may never have left.
      _device.Life.Leave();
      Shown = {notification};
      Open(0);
    });
  }
}

}  // namespace Zorvan
