#pragma once

#include "app/economy/unused/ShopTopMenuScrollItem.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// All shops to choose from, for a city that has several. Today's shop opens without it.
class ShopTopMenuController : public Component {
 public:
  void Init(std::function<void()> officialButtonAction) {
    if (_officialShopButton)
      _officialShopButton->AddClickWithAnimation(std::move(officialButtonAction), Se::Ok);
  }
  void SetScrollData(std::vector<ShopTopMenuScrollData> shops) {
    _scrollRect->Refill(std::move(shops));
  }

 private:
  ELEMENT(LoopList<ShopTopMenuScrollItem>, _scrollRect);
  OPTIONAL_ELEMENT(Button, _officialShopButton);
};

}  // namespace Zorvan
