/*
 * Fills a dialog about one item, either as an offer with price and purchase button or, when Buy is
 * empty, as plain information. IsGallery chooses which of two panels gets the item, and later
 * which preview ShowDetail opens. Everything is set once from the argument; the buttons keep
 * copies of what they need.
 */
#include "app/economy/shop/buying/ShopItemAcquisition.h"

#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopItemAcquisition::Initialize(const Argument& argument) {
  // An empty Buy hides price, purchase button and legal links together, so the button that calls
  // it is not shown without a function behind it.
  const bool isOffer = argument.Buy != nullptr;
  LocalizedText::Show(_titleText, isOffer ? Texts::ShopItemAcquisitionTitleText
                                          : Texts::ShopItemAcquisitionListTitleText);
  LocalizedText::Show(_descriptionText, Texts::ShopDetailsDialogdescriptionBottomText);
  LocalizedText::Show(_detailButton->Label(), Texts::ViewDetailsText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::PurchaseText);
  _shopItemAcquisitionObject->SetActive(!argument.IsGallery);
  _galleryAcquisitionObject->SetActive(argument.IsGallery);
  _galleryPreviewObject->SetActive(false);
  if (argument.IsGallery) {
    _galleryAcquisitionObject->SetData(argument.ItemId);
  } else {
    _shopItemAcquisitionObject->SetData(argument.ItemId, argument.Package);
  }
  _priceText->SetText(std::to_string(argument.Package.PriceEl));
  _payment->SetActive(isOffer);
  _enterButton->SetActive(isOffer);
  _legalLinks->SetActive(isOffer);

  // Gallery pieces have a preview of their own, so ShopItemPreview is asked only about other
  // items.
  _detailButton->SetActive(argument.IsGallery || ShopItemPreview::CanShow(argument.ItemId));
  // The argument is copied, as the click comes long after the reference has ended.
  _detailButton->AddClickWithAnimation([this, argument] { ShowDetail(argument); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _enterButton->AddClickWithAnimation([buy = argument.Buy] { buy(1).Forget(); }, Se::Ok);
  PlaySe(Se::Popup);
}

void ShopItemAcquisition::ShowDetail(const Argument& argument) {
  if (argument.IsGallery) {
    _galleryPreviewObject->SetData(argument.ItemId);
  } else {
    ShopItemPreview::Open({.ItemId = argument.ItemId});
  }
}

}  // namespace Zorvan
