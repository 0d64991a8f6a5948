#pragma once

#include "app/economy/shop/buying/ShopDialog.h"
#include "app/economy/shop/buying/ShopItemAcquisitionObject.h"
#include "app/ui/pickers/LongPressableParamController.h"
#include "engine/ui/Slider.h"

namespace Zorvan {

// Offers a package of which the user may want several. It stays open after a purchase, with what is
// left then.
class ShopMultipleBuyDialog : public ShopDialog<ShopMultipleBuyDialog> {
 public:
  struct Argument {
    ShopPackage Package;
    std::int32_t ItemId = 0;
    BuyPackages Buy;
  };

  std::int32_t PackageId() const { return _packageId; }
  // Again when others have bought of it, or the user has. The count stays as far as it can.
  void SetPackage(const ShopPackage& package);
  // Never below 1.
  void SetPurchaseCount(int count);

 protected:
  void Initialize(const Argument& argument);

 private:
  std::int32_t _packageId = 0;
  std::int32_t _itemId = 0;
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
