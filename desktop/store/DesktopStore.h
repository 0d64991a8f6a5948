#pragma once

#include <map>
#include <optional>

#include "desktop/store/StoreOrders.h"
#include "engine/device/DevicePurchases.h"

namespace Zorvan {

// The app store of the desktop: a small window over the app. The app hears at once what the user has
// decided, and soon whether the city knows.
class DesktopStore : public DevicePurchases {
 public:
  // Whether the user wants the product.
  using Ask = std::function<bool(const StoreProduct& product)>;

  // For the app in whose name orders go out: who is signed in there.
  static StoreOrders::Buyer CurrentBuyer();
  // In a window of its own, with the app in the background.
  static bool AskInWindow(const StoreProduct& product);

  DesktopStore(DevicePost post, std::unique_ptr<StoreOrders> orders, Ask ask = AskInWindow);

  void Buy(const StoreProduct& product, Done done) override;
  // In every turn of the loop.
  void Update(double now);

 private:
  // The app does not wait for the city any longer than this.
  static constexpr double PatienceSeconds = 10;

  struct Waiting {
    Done Tell;
    // From the first turn after the user's answer, however long that took.
    std::optional<double> Until = std::nullopt;
  };

  // What has become of an order; `late` tells those who no longer wait for it.
  void Settle(const std::string& orderId, PurchaseResult result, const std::function<void()>& late);

  std::unique_ptr<StoreOrders> _orders;
  Ask _ask;
  std::map<std::string, Waiting> _waiting;
};

}  // namespace Zorvan
