/*
 * Fills the dialog for a package of several items: name, price, and a row for each item that leads
 * to its details. Items the user has already are marked, and the description then says so. The
 * purchase itself is the callback from the argument.
 */
#include "app/economy/shop/buying/ShopDetailsController.h"

#include <algorithm>

#include "app/economy/EconomyTexts.h"
#include "app/economy/shop/buying/ShopItemAcquisition.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// Takes a parameter it doesn't use so that it has the same type as a catalogue text and can stand
// in for one below.
std::string WithoutOwnedText(std::initializer_list<TextValue>) {
  return Texts::ShopDetailsDialogdescriptionTopText() + "\n" +
         Texts::ShopWithoutOwnedText();
}

}  // namespace

void ShopDetailsController::Initialize(const Argument& argument) {
  LocalizedText::Show(_descriptionBottomText, Texts::ShopDetailsDialogdescriptionBottomText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_enterButton->Label(), Texts::PurchaseText);
  _setNameText->SetText(argument.Package.Name.Str());
  _priceText->SetText(std::to_string(argument.Package.PriceEl));

  const Callback<void(std::int32_t)> onDetail = [package = argument.Package](std::int32_t itemId) {
    // Opened without Buy, so the details get no way to purchase from here.
    ShopItemAcquisition::Open({.Package = package, .ItemId = itemId});
  };
  const std::vector<std::int32_t> newItems = ShopExtensions::NewItemsOf(argument.Package);
  std::vector<ShopDetailsData> rows =
      ShopDetailsData::RowsOf(ShopExtensions::ItemsOf(argument.Package), onDetail);
  // Owned is what NewItemsOf leaves out: of items 5, 6, 7 with only 6 new, 5 and 7 are marked. The
  // description is chosen by these marks, before the rows are moved away.
  for (ShopDetailsData& row : rows) row.IsOwned = !std::ranges::count(newItems, row.ItemId);
  LocalizedText::Show(_descriptionTopText, std::ranges::any_of(rows, &ShopDetailsData::IsOwned)
                                               ? WithoutOwnedText
                                               : Texts::ShopDetailsDialogdescriptionTopText);
  _itemList->SetRows(std::move(rows));

  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  // Buys one package and leaves the dialog open; ShopPurchaseAsync closes it once the answer is
  // there.
  _enterButton->AddClickWithAnimation([buy = argument.Buy] { buy(1).Forget(); }, Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
