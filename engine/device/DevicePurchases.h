#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

// Accepted: it is paid for, but the server does not know yet.
// Refused: the server did not take it, so the store has given the money back.
enum class PurchaseResult { Bought, Accepted, Refused, Cancelled, Failed };

// What is for sale, as the store shows it.
struct StoreProduct {
  std::string Id;
  std::string Name;
  std::string Price;
};

// Purchases in the platform's store. The store tells the server of each itself.
class DevicePurchases {
 public:
  using Done = std::function<void(PurchaseResult)>;

  explicit DevicePurchases(DevicePost post) : _post(std::move(post)) {}
  virtual ~DevicePurchases() = default;

  virtual void Buy(const StoreProduct& product, Done done);

  // The server has heard of a purchase that was only accepted.
  std::function<void()> OnDelivered = [] {};
  // It did not take that, and the money is back.
  std::function<void()> OnRefused = [] {};

  PurchaseResult Answer = PurchaseResult::Bought;
  std::vector<std::string> Asked;

 protected:
  DevicePost _post;
};

}  // namespace Zorvan
