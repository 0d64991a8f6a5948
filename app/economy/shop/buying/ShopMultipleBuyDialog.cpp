/*
 * Lets the user choose how many of a package to buy, with a counter and a slider that show the
 * same number. Both report to SetPurchaseCount, which writes the number back to both and works out
 * the total. SetPackage sets the limits and can be called again while the dialog is open.
 */
#include "app/economy/shop/buying/ShopMultipleBuyDialog.h"

#include <algorithm>

#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopMultipleBuyDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::ShopMultipleBuyDialogTitleText);
  LocalizedText::Show(_detailButton->Label(), Texts::ViewDetailsText);
  LocalizedText::Show(_descriptionText, Texts::ShopMultipleBuyDialogDescriptionText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::PurchaseText);

  // Must come before SetPackage, which reads _itemId to fill the item's panel.
  _itemId = argument.ItemId;
  SetPackage(argument.Package);
  _itemValueSlider->OnValueChanged.AddListener(
      [this](float value) { SetPurchaseCount(static_cast<int>(value)); });
  _purchaseNumberController->CurrentValueObservable().SubscribeChanges(
      this, [this](int count) { SetPurchaseCount(count); });

  _detailButton->SetActive(ShopItemPreview::CanShow(argument.ItemId));
  _detailButton->AddClickWithAnimation(
      [item = argument.ItemId] { ShopItemPreview::Open({.ItemId = item}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  // The count is read at the click, so the purchase gets the number chosen last.
  _enterButton->AddClickWithAnimation(
      [this, buy = argument.Buy] { buy(_purchaseNumberController->CurrentValue()).Forget(); },
      Se::Ok);
  PlaySe(Se::Popup);
}

void ShopMultipleBuyDialog::SetPackage(const ShopPackage& package) {
  _packageId = package.MasterShopPackageId;
  _shopItemAcquisitionObject->SetData(_itemId, package);
  _price = package.PriceEl;
  // A missing bulk count, or one below 1, allows a single package. If 7 were chosen and only 5 are
  // allowed now, the count drops to 5; a count of 3 stays.
  const int most = std::max(1, package.BulkPurchaseCount.value_or(1));
  const int count = std::clamp(_purchaseNumberController->CurrentValue(), 1, most);
  _purchaseNumberController->Init(count, 1, most);
  _itemValueSlider->SetRange(1, static_cast<float>(most), true);
  SetPurchaseCount(count);
}

void ShopMultipleBuyDialog::SetPurchaseCount(int count) {
  // Only the lower bound is held here; the upper one is handed to counter and slider in
  // SetPackage.
  count = std::max(1, count);
  _purchaseNumberController->SetCurrentValue(count);
  // Set without notifying, or the slider's listener would call this method again.
  _itemValueSlider->SetValueWithoutNotify(static_cast<float>(count));
  // Widened before multiplying: 30000 pieces at 100000 make 3000000000, more than 32 bits hold
  // with a sign.
  _elText->SetText(std::to_string(std::int64_t{count} * _price) + Texts::ElText());
}

}  // namespace Zorvan
