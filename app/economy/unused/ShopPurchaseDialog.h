#pragma once

#include "app/economy/shop/buying/ShopDialog.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// A short question before one item is bought, for those who have shown it in full already.
class ShopPurchaseDialog : public ShopDialog<ShopPurchaseDialog> {
 public:
  struct Argument {
    std::int32_t ItemId = 0;
    std::int32_t Price = 0;
  };
  struct Result {
    bool IsDecided = false;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _title);
  ELEMENT(Image, _thumbnailImage);
  ELEMENT(Text, _description);
  ELEMENT(Button, _previewButton);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _enterButton);
};

}  // namespace Zorvan
