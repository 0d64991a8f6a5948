#pragma once

#include <memory>
#include <string>

#include "desktop/store/DesktopStore.h"
#include "engine/drive/AppDriver.h"

namespace Zorvan {

// The app store of a phone whose user takes whatever is offered.
class WillingBuyer {
 public:
  WillingBuyer(AppDriver& app, const std::string& cityUrl);

  // What was bought last.
  const StoreProduct& Product() const { return *_product; }

 private:
  std::shared_ptr<StoreProduct> _product = std::make_shared<StoreProduct>();
};

}  // namespace Zorvan
