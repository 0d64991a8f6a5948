#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

enum class PurchaseResult { Bought, Cancelled, Failed };

struct Purchase {
  PurchaseResult Result = PurchaseResult::Failed;
  std::string ProductId;
  // The store's proof, for the server to check.
  std::string Receipt;
};

// Purchases in the platform's store.
class DevicePurchases {
 public:
  explicit DevicePurchases(DevicePost post) : _post(std::move(post)) {}
  virtual ~DevicePurchases() = default;

  virtual void Buy(const std::string& productId, std::function<void(Purchase)> done);

  PurchaseResult Answer = PurchaseResult::Bought;
  std::vector<std::string> Asked;

 private:
  DevicePost _post;
};

}  // namespace Zorvan
