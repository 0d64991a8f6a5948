#pragma once

#include "app/economy/shop/buying/ShopDetailsObject.h"
#include "app/economy/shop/buying/ShopDialog.h"
#include "app/ui/lists/PlainList.h"

namespace Zorvan {

// What has just been bought. Things with music of their own are introduced afterwards, and so is a
// kind of thing that the user has never had.
class ShopPurchaseItemController : public ShopDialog<ShopPurchaseItemController> {
 public:
  struct Argument {
    std::vector<std::int32_t> ItemIds;
    int PurchaseAmount = 1;
  };

  // Ends when the user has seen all of it.
  static Task<> ShowAsync(Argument argument);

 protected:
  void Initialize(const Argument& argument);

 private:
  static void ShowTutorialIfNeed(const std::vector<std::int32_t>& itemIds);

  ELEMENT(Text, _setNameText);
  ELEMENT(PlainList<ShopDetailsObject>, _itemList);
  ELEMENT(Button, _confirmButton);
};

}  // namespace Zorvan
