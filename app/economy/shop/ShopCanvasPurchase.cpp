/*
 * Takes a purchase from the tap on a row to the dialog that tells how it ended. ShopItemOnSelect
 * turns away guests and what can't be bought, and Offer picks a dialog by what the package holds
 * and gives it a callback into ShopPurchaseAsync. That one sends the request, renews balance,
 * holdings and lists, and shows either the new items or the reason for a refusal. The renewed
 * lists lead back here through UpdateOffer, which brings an open dialog for several packages up to
 * date.
 */
#include <algorithm>

#include "app/api/client/ApiErrorHandler.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientShop.h"
#include "app/core/Constants.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/EconomyTexts.h"
#include "app/economy/WaitUntilFree.h"
#include "app/economy/shop/ShopCanvasObject.h"
#include "app/economy/shop/buying/ShopDetailsController.h"
#include "app/economy/shop/buying/ShopItemAcquisition.h"
#include "app/economy/shop/buying/ShopMultipleBuyDialog.h"
#include "app/economy/shop/buying/ShopPurchaseItemController.h"
#include "app/economy/shop/buying/ShopPurchaseNftPopup.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/widgets/RestrictedAccessHelper.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

// From a tap on a package to the things that it holds.

void ShopCanvasObject::ShopItemOnSelect(const ShopScrollItemDataBase& row) {
  if (!SignedIn::User().IsIDaaSRegistered())
    return RestrictedAccessHelper::ShowGuestRestrictedDialog();
  // Asked before the limit: a package that is both sold out and at the user's limit is reported as
  // sold out.
  if (ShopExtensions::IsSoldOut(row.Package)) return CreatePopup(ESHOP_POPUP_TYPE::soldOut);
  if (ShopExtensions::IsLimitReached(row.Package)) return CreatePopup(ESHOP_POPUP_TYPE::limit);
  Offer(row.Package);
}

void ShopCanvasObject::Offer(const ShopPackage& package) {
  // Shop id and package are copied into the callback, so lists that are renewed while the dialog
  // is open don't change what is bought.
  const BuyPackages buy = [canvas = Ref(this), shopId = _nowOpenShopId, package](int amount) {
    return ShopPurchaseAsync(canvas, shopId, package, amount);
  };
  const std::vector<std::int32_t> items = ShopExtensions::ItemsOf(package);
  if (items.empty()) return;
  // Two items open the list of details. A single one opens the dialog for several packages if
  // BulkPurchaseCount is, say, 10, and the plain one if it is 0 or not given.
  if (items.size() > 1) {
    ShopDetailsController::Open({.Package = package, .Buy = buy});
  } else if (package.BulkPurchaseCount.value_or(0) > 0) {
    ShopMultipleBuyDialog::Open({.Package = package, .ItemId = items[0], .Buy = buy});
  } else {
    ShopItemAcquisition::Open({.Package = package, .ItemId = items[0], .Buy = buy});
  }
}

Task<> ShopCanvasObject::ShopPurchaseAsync(Ref<ShopCanvasObject> canvas, std::int32_t shopId,
                                           ShopPackage package, int amount) {
  // A balance equal to the price is enough: 200 coins pass for a package at 200, but not for one
  // at 201, where no purchase is requested.
  if (SignedIn::Character().Coin.Value() < package.PriceEl) {
    // Unless another phone has bought some; then the next try succeeds.
    NetworkClientItem::Current().RequestCurrencyGet().Forget();
    co_return CreatePopup(ESHOP_POPUP_TYPE::shortage);
  }
  // An answer that is lost is asked for again, and then is the first one.
  const ShopPurchaseResponse response = co_await NetworkClientShop::Current().RequestShopPurchase(
      shopId, package.MasterShopPackageId, amount);
  const bool isBought = response.ResponseCode == ShopPurchaseResponseCode::_0;
  // Must be read before UpdateHoldingsAsync starts. NewItemsOf leaves out what the user owns, and
  // after the renewal the things just bought could be among that.
  const std::vector<std::int32_t> items = ShopExtensions::NewItemsOf(package);
  // What is paid for arrives also where the user has been led meanwhile, and so does the news.
  NetworkClientItem::Current().RequestCurrencyGet().Forget();
  if (isBought) UpdateHoldingsAsync().Forget();
  // With the shop still there, its dialogs go at once. If the user has left it, dialogs now open
  // may belong to something else, so nothing is closed and the news waits its turn.
  canvas ? CloseOffer() : co_await WaitUntilFreeAsync();
  // All lists are asked for by now: a dialog rests during what is asked for after it has opened.
  if (canvas && response.ResponseCode != ShopPurchaseResponseCode::_17308) canvas->UpdateShopList();
  if (isBought) {
    // Shows the amount that the server says was bought, not the one that was asked for.
    ShowAcquired(items, response.PurchasedAmount);
  } else {
    // A missing code becomes -1, which matches none of the special cases and so ends at the
    // general error handler.
    ExplainRefusal(response.ResponseCode.value_or(static_cast<ShopPurchaseResponseCode>(-1)));
  }
}

void ShopCanvasObject::ShowAcquired(const std::vector<std::int32_t>& items, int amount) {
  ShopPurchaseItemController::ShowAsync({.ItemIds = items, .PurchaseAmount = amount}).Forget();
  // The items are the new ones only, so an NFT that the user had before doesn't open this. It
  // doesn't wait for the dialog above to be closed.
  if (std::ranges::any_of(items, ShopExtensions::IsNft)) ShopPurchaseNftPopup::Open();
}

void ShopCanvasObject::ExplainRefusal(ShopPurchaseResponseCode code) {
  using Code = ShopPurchaseResponseCode;
  if (code == Code::_17304) return CreatePopup(ESHOP_POPUP_TYPE::expirationOfATerm);
  if (code == Code::_17306) return CreatePopup(ESHOP_POPUP_TYPE::soldOut);
  if (code == Code::_17307) return CreatePopup(ESHOP_POPUP_TYPE::limit);
  if (code == Code::_17308) return CreatePopup(ESHOP_POPUP_TYPE::shortage);
  ApiErrorHandler::ProcessFailure(code, false);
}

// With what was opened over it meanwhile. That for several packages stays, for those who want more.
void ShopCanvasObject::CloseOffer() {
  // Both are looked for because the details can open a ShopItemAcquisition over themselves. With
  // neither open, as when buying from ShopMultipleBuyDialog alone, the loop doesn't run.
  while (dialogManager().Contains<ShopDetailsController>() ||
         dialogManager().Contains<ShopItemAcquisition>()) {
    dialogManager().CloseDialog();
  }
}

// That one tells what is left of it, and goes when nothing is.
void ShopCanvasObject::UpdateOffer() const {
  auto* offer = dialogManager().Find<ShopMultipleBuyDialog>();
  if (!offer) return;
  // The package has to be listed still and be neither sold out nor at its limit. If package 7 is
  // listed but sold out, no row matches and the dialog closes as if 7 were gone.
  const auto isLeft = [offer](const ShopScrollItemDataBase& row) {
    return row.Package.MasterShopPackageId == offer->PackageId() &&
           !ShopExtensions::IsSoldOut(row.Package) && !ShopExtensions::IsLimitReached(row.Package);
  };
  for (const Page& page : _pages) {
    const auto& rows = page.List->Rows();
    const auto row = std::ranges::find_if(rows, isLeft);
    if (row != rows.end()) return offer->SetPackage(row->Package);
  }
  offer->Close();
}

Task<> ShopCanvasObject::UpdateHoldingsAsync() {
  // Waited for first, so that the state of the emote button is renewed after the inventories and
  // not alongside them.
  co_await NetworkClientInventory::Current().RequestUpdateCharacterInventories();
  GlobalUIManager::Current().UpdateEmoteButtonNotificationState();
}

Task<> ShopCanvasObject::CreatePopupAsync(ESHOP_POPUP_TYPE type) {
  using Type = ESHOP_POPUP_TYPE;
  OkCancelDialog::Argument argument{.DialogType = OkCancelDialog::OK_Cancel,
                                    .CancelButtonText = Texts::ReturnText()};
  if (type == Type::login) {
    argument.Message = Texts::ShopPopupLoginText();
    argument.OKButtonText = Texts::GoToTitleText();
  } else if (type == Type::shortage) {
    argument.Message = Texts::ShopPopupShortageText();
    argument.OKButtonText = Texts::ShopPopupELShopText();
  } else if (type == Type::expirationOfATerm) {
    argument.Message = Texts::ShopPopupExpirationOfATermText();
  } else {
    // Only limit and soldOut come here: there is nothing to go on to, so one button will do.
    argument.DialogType = OkCancelDialog::OK;
    argument.Message =
        type == Type::limit ? Texts::ShopPopupLimitText() : Texts::ShopPopupSoldOutText();
    argument.OKButtonText = "OK";
  }
  const auto answer = co_await OkCancelDialog::OpenAsync(std::move(argument));
  if (!answer.SelectOK) co_return;
  if (type == Type::login) sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
  if (type == Type::shortage) {
    // Clears the purchase dialogs away first, or they would still be open when the shop for
    // currency comes up.
    dialogManager().CloseDialogAll();
    SharedScreen<ElShopParam>::Open();
  }
}

}  // namespace Zorvan
