#pragma once

#include "app/economy/shop/buying/ShopDetailsObject.h"
#include "app/economy/shop/buying/LegalLinks.h"
#include "app/economy/shop/buying/ShopDialog.h"
#include "app/ui/lists/PlainList.h"

namespace Zorvan {

// Offers a set: what it holds, each item with its own details, and the price for all.
class ShopDetailsController : public ShopDialog<ShopDetailsController> {
 public:
  struct Argument {
    ShopPackage Package;
    BuyPackages Buy;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  ELEMENT(Text, _setNameText);
  ELEMENT(Text, _descriptionTopText);
  ELEMENT(PlainList<ShopDetailsObject>, _itemList);
  ELEMENT(Text, _priceText);
  ELEMENT(Text, _descriptionBottomText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _enterButton);
  ELEMENT(LegalLinks, _legalLinks);
};

}  // namespace Zorvan
