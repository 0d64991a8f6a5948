#include "app/economy/shop/buying/ShopDetailsController.h"

#include "app/economy/shop/buying/ShopItemAcquisition.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopDetailsController::Initialize(const Argument& argument) {
  LocalizedText::Show(_descriptionTopText, Texts::ShopDetailsDialogdescriptionTopText);
  LocalizedText::Show(_descriptionBottomText, Texts::ShopDetailsDialogdescriptionBottomText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::PurchaseText);
  _setNameText->SetText(argument.Package.Name.Str());
  _priceText->SetText(std::to_string(argument.Package.PriceEl));

  const Callback<void(std::int32_t)> onDetail = [package = argument.Package](std::int32_t itemId) {
    ShopItemAcquisition::Open({.Package = package, .ItemId = itemId});
  };
  _itemList->SetRows(
      ShopDetailsData::RowsOf(ShopExtensions::ItemsOf(argument.Package), onDetail));

  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _enterButton->AddClickWithAnimation(
      [this, buy = argument.Buy] { Buy(buy, 1, {_enterButton.Get(), _cancelButton.Get()}); },
      Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
