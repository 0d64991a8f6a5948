/*
 * Swaps the device's purchase service for a desktop store that accepts each offer and notes the
 * product, so that Product can tell what was bought last.
 */
#include "tour/ShopSteps.h"

#include "engine/core/MainQueue.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

WillingBuyer::WillingBuyer(AppDriver& app, const std::string& cityUrl) {
  app.In([&] {
    Platform& platform = Platform::Current();
    const auto post = [queue = app.GetApp().Queue()](std::function<void()> job) {
      queue->Post(std::move(job));
    };
    auto store = std::make_unique<DesktopStore>(
        post,
        std::make_unique<StoreOrders>(platform.Data().FullPath("orders"), platform.Http(), cityUrl,
                                      DesktopStore::CurrentBuyer),
        [product = _product](const StoreProduct& offer) {
          *product = offer;
          return true;
        });
    // The handlers are taken over before the assignment below replaces the service that holds
    // them.
    store->OnDelivered = platform.Device().Purchases->OnDelivered;
    store->OnRefused = platform.Device().Purchases->OnRefused;
    // Bound to the store itself, not to the local pointer, which is empty after the move below.
    app.GetApp().OnPhase(FramePhase::Input, [&store = *store, &time = app.GetApp().Time()] {
      store.Update(time.RealTime());
    });
    platform.Device().Purchases = std::move(store);
  });
}

}  // namespace Zorvan
