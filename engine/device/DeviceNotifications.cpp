/*
 * Plays the push service and the tray: push events reach their handlers through posted jobs, while
 * the tray changes its lists at once.
 */
#include "engine/device/DeviceNotifications.h"

#include "engine/device/DeviceLife.h"

namespace Zorvan {

void DevicePush::FetchToken(std::function<void(std::optional<std::string>)> done) {
  // Token is read when the job runs, so a change made before then is delivered.
  _post([this, done = std::move(done)] { done(Token); });
}

void DevicePush::Receive(PushMessage message) {
  _post([this, message = std::move(message)] {
    if (OnMessage) OnMessage(message);
  });
}

void DevicePush::ChangeToken(std::string token) {
  Token = std::move(token);
  _post([this, changed = *Token] {
    if (OnToken) OnToken(changed);
  });
}

void DeviceTray::ShowScheduled() {
  Shown.insert(Shown.end(), Scheduled.begin(), Scheduled.end());
  Scheduled.clear();
}

void DeviceTray::Open(std::size_t index) {
  // Copied before the erase, and before Return notifies the app.
  _lastOpened = Shown.at(index);
  if (_lastOpened->IsRemovedOnTap) Shown.erase(Shown.begin() + static_cast<std::ptrdiff_t>(index));
  _life.Return();
}

}  // namespace Zorvan
