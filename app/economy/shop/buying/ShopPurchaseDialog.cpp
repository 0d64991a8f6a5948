/*
 * Asks whether an item may be bought at the given price, and leaves the buying to whoever opened
 * the dialog. The purchase button closes it with IsDecided set, while cancel closes it without
 * handing over a result.
 */
#include "app/economy/shop/buying/ShopPurchaseDialog.h"

#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/text/LocalizeUtil.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopPurchaseDialog::Initialize(const Argument& argument) {
  const std::string price = std::to_string(argument.Price);
  _title->SetText(LocalizeUtil::GetLocalizeText("確認画面", "Confirm"));
  _description->SetText(
      LocalizeUtil::GetLocalizeText(price + "eLを消費して購入します", "This costs " + price + " eL."));
  PictureSlot::Show(_thumbnailImage, PictureSource::Item(argument.ItemId));
  LocalizedText::Show(_previewButton->Label(), Texts::ViewDetailsText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::PurchaseText);
  // The preview button appears only for items that ShopItemPreview can show; its handler keeps
  // just the id, as the argument is only borrowed during this call.
  _previewButton->SetActive(ShopItemPreview::CanShow(argument.ItemId));
  _previewButton->AddClickWithAnimation(
      [item = argument.ItemId] { ShopItemPreview::Open({.ItemId = item}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _enterButton->AddClickWithAnimation([this] { CloseWith({.IsDecided = true}); }, Se::Ok);
}

}  // namespace Zorvan
