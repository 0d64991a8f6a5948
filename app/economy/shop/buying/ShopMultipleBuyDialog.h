#pragma once

#include "app/economy/shop/buying/ShopDialog.h"
#include "app/economy/shop/buying/ShopItemAcquisitionObject.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "engine/ui/Slider.h"

namespace Zorvan {

// Offers a package of which the user may want several. It stays open after a purchase.
class ShopMultipleBuyDialog : public ShopDialog<ShopMultipleBuyDialog> {
 public:
  struct Argument {
    ShopPackage Package;
    std::int32_t ItemId = 0;
    BuyPackages Buy;
  };

  // Never below 1.
  void SetPurchaseCount(int count);

 protected:
  void Initialize(const Argument& argument);

 private:
  int _price = 0;

  ELEMENT(Text, _titleText);
  ELEMENT(ShopItemAcquisitionObject, _shopItemAcquisitionObject);
  ELEMENT(Button, _detailButton);
  ELEMENT(LongPressableParamController, _purchaseNumberController);
  ELEMENT(Slider, _itemValueSlider);
  ELEMENT(Text, _elText);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _enterButton);
};

}  // namespace Zorvan
