#pragma once

#include "app/economy/shop/packages/ShopScrollItemObject.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// The packages of a tab, as many beside each other as fit.
class ShopLoopList : public LoopList<ShopScrollItemObject> {
 public:
  ShopLoopList() { CellWidth = 320; }
};

}  // namespace Zorvan
