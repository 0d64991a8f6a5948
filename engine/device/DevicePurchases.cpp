#include "engine/device/DevicePurchases.h"

namespace Zorvan {

void DevicePurchases::Buy(const std::string& productId, std::function<void(Purchase)> done) {
  Asked.push_back(productId);
  Purchase purchase{Answer, productId, {}};
  if (Answer == PurchaseResult::Bought) {
    purchase.Receipt = "receipt-" + std::to_string(Asked.size()) + "-" + productId;
  }
  _post([done = std::move(done), purchase = std::move(purchase)] { done(purchase); });
}

}  // namespace Zorvan
