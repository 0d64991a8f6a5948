/*
 * Fills a popup with a fixed picture, a text and one button that closes it; it takes no argument
 * and gives no answer, as there is nothing to choose.
 */
#include "app/economy/shop/buying/ShopPurchaseNftPopup.h"

#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopPurchaseNftPopup::Initialize() {
  PictureSlot::Show(_nftImage, PictureSource::Asset("shop/presentNeko@2x.png"));
  LocalizedText::Show(_purchaseNFTPopupText, Texts::PurchaseNFTPopupText);
  LocalizedText::Show(_enterButton->Label(), Texts::OKText);
  _enterButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
}

}  // namespace Zorvan
