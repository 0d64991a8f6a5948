#pragma once

#include "app/economy/shop/buying/ShopDialog.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// An NFT takes a while to be issued, and then comes home with the cat.
class ShopPurchaseNftPopup : public ShopDialog<ShopPurchaseNftPopup> {
 protected:
  void Initialize();

 private:
  ELEMENT(Image, _nftImage);
  ELEMENT(Text, _purchaseNFTPopupText);
  ELEMENT(Button, _enterButton);
};

}  // namespace Zorvan
