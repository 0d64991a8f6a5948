#pragma once

#include <functional>

#include "engine/assets/Element.h"
#include "engine/device/DevicePurchases.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The desktop's app store: names what is bought, and says that it costs nothing here.
class StoreScreen : public Component {
 public:
  std::function<void(bool isBought)> OnLeave;

  void Open(const StoreProduct& product, bool isJapanese);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _productText);
  ELEMENT(Text, _priceText);
  ELEMENT(Text, _noticeText);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _buyButton);
};

}  // namespace Zorvan
