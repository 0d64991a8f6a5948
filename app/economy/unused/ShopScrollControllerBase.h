#pragma once

#include "app/economy/unused/ItemBoxGridScrollControllerBase.h"
#include "app/ui/lists/RecyclingScroll.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// The same for a list of the shop, which is a part of the controller's template.
template <class TData>
class ShopScrollControllerBase : public ItemBoxGridScrollControllerBase<TData> {
 protected:
  ELEMENT(RecyclingScroll, _scrollRect);
};

}  // namespace Zorvan
