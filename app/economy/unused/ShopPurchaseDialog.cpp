/*
 * Fills the dialog that asks before one item is bought and turns its buttons into an answer.
 * Nothing is bought here: whoever opened the dialog reads IsDecided from the result and goes on
 * from there.
 */
#include "app/economy/unused/ShopPurchaseDialog.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopPurchaseDialog::Initialize(const Argument& argument) {
  _title->SetText(Texts::ShopConfirmTitleText());
  _description->SetText(Texts::ShopCostsText({argument.Price}));
  PictureSlot::Show(_thumbnailImage, PictureSource::Item(argument.ItemId));
  LocalizedText::Show(_previewButton->Label(), Texts::ViewDetailsText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::PurchaseText);
  // Items that ShopItemPreview cannot show get no preview button, so its click handler is never
  // reached for them.
  _previewButton->SetActive(ShopItemPreview::CanShow(argument.ItemId));
  _previewButton->AddClickWithAnimation(
      [item = argument.ItemId] { ShopItemPreview::Open({.ItemId = item}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  // The only way out that sets IsDecided to true; the cancel button closes without handing over a
  // result.
  _enterButton->AddClickWithAnimation([this] { CloseWith({.IsDecided = true}); }, Se::Ok);
}

}  // namespace Zorvan
