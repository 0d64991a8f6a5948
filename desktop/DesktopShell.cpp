/*
 * Wires the tray, the store, push messages and links together, and drives them from Update. The
 * device owns the tray and the store; the shell keeps plain pointers to them. The tray's callbacks
 * point back into the shell, so it has to stay where it is while they may be called.
 */
#include "desktop/DesktopShell.h"

#include "desktop/notifications/DesktopTray.h"
#include "desktop/store/DesktopStore.h"
#include "engine/core/App.h"
#include "engine/core/Guard.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"

namespace Zorvan {

DesktopShell::DesktopShell(Device& device, const std::string& cityUrl,
                           const std::string& inboxFolder, const std::string& ordersFolder)
    : _device(device),
      _http([this](std::function<void()> job) { _answers.Post(std::move(job)); }),
      _push(*device.Push, _http, cityUrl),
      _links(inboxFolder, cityUrl) {
  auto tray = std::make_unique<DesktopTray>(
      device, DesktopTray::Desktop{.Show = std::bind_front(&DesktopNotifier::Show, &_notifier),
                                   .RemoveAll = [this] { _notifier.RemoveAll(); },
                                   .RaiseWindow = [this] { RaiseWindow(); }});
  _tray = tray.get();
  device.Tray = std::move(tray);

  // The store's jobs go to the queue of the app that is current now, not to _answers.
  auto store = std::make_unique<DesktopStore>(
      [queue = App::Current().Queue()](std::function<void()> job) { queue->Post(std::move(job)); },
      std::make_unique<StoreOrders>(ordersFolder, _http, cityUrl, DesktopStore::CurrentBuyer));
  _store = store.get();
  device.Purchases = std::move(store);
}

void DesktopShell::Update() {
  const double now = App::Current().Time().RealTime();
  _answers.Run();
  _push.Update(now);
  _tray->Update(now);
  _store->Update(now);
  _notifier.Update();
  while (const auto link = _links.Take()) {
    RaiseWindow();
    // An empty link only brings the window forward.
    if (!link->empty()) RunGuarded([&] { _device.Browser->Return(link); });
  }
}

}  // namespace Zorvan
