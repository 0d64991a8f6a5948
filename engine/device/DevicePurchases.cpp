/*
 * Posts the answer as it stood when Buy was called.
 */
#include "engine/device/DevicePurchases.h"

namespace Zorvan {

void DevicePurchases::Buy(const StoreProduct& product, Done done) {
  Asked.push_back(product.Id);
  _post([done = std::move(done), answer = Answer] { done(answer); });
}

}  // namespace Zorvan
