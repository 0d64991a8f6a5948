/*
 * Clears the screen while a work is looked at, and runs the dialog that offers the gallery's
 * piece. OnPOVActivated switches the controls, the nameplates, the back key and the exit button
 * together. The button and the back key both end in OnExitPOV, which the scene sets. An offer
 * stays in _shopItemAcquisition, and when its result comes, the close event follows.
 */
#include "app/media/gallery/GalleryMainView.h"

#include "app/core/MainSystem.h"
#include "app/media/MediaTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/NameplatePanel.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

constexpr std::int32_t PieceOnSale = 100101134;

}  // namespace

void GalleryMainView::OnCreate() {
  LocalizedText::Show(_exitText, Texts::ReturnText);
  _exitPOVButton->SetActive(false);
  _exitPOVButton->AddClickWithAnimation([this] { OnExitPOVButton(); }, Se::Back);
}

void GalleryMainView::OnPOVActivated(bool active) {
  MainSystem* system = MainSystem::Instance();
  // OnDestroyed comes through here too, when the main system or the button may already be gone.
  if (!system) return;
  system->GlobalUIManager->SetControlCanvasVisible(!active);
  if (auto* names = system->GlobalUIManager->NameplatePanel()) names->SetActive(!active);
  const MainSystem::BackAction back(this, &GalleryMainView::OnExitPOVButton);
  // Taken off in both cases before it is added, so that activating twice does not register the
  // handler twice.
  system->RemoveBackKeyHash(back.Hash());
  if (active) system->AddBackKeyEvent(back);
  if (_exitPOVButton.Get()) _exitPOVButton->SetActive(active);
}

void GalleryMainView::OnExitPOVButton() {
  // Switches nothing itself: the scene's callback ends the look and then calls
  // OnPOVActivated(false).
  if (OnExitPOV) OnExitPOV();
}

void GalleryMainView::CreateGalleryItemBuyPopup(std::int32_t, std::int32_t price) {
  ShopPackage package;
  package.PriceEl = price;
  _shopItemAcquisition =
      ShopItemAcquisition::Open({.Package = package,
                                 .ItemId = PieceOnSale,
                                 .Buy = [this, price](int) { return BuyAsync(price); },
                                 .IsGallery = true});
  // Holds the view by Ref, because the dialog's result can come after the view has gone.
  _shopItemAcquisition->WaitForResult().OnEnd([view = Ref<GalleryMainView>(this)] {
    if (view && view->_closeEvent) view->_closeEvent();
  });
}

// Only says so: nothing is paid, and nothing is handed over.
Task<> GalleryMainView::BuyAsync(std::int32_t price) {
  // A balance equal to the price is enough.
  if (SignedIn::Character().Coin.Value() < price) {
    CreatePopup(ShopCanvasObject::ESHOP_POPUP_TYPE::shortage);
    co_return;
  }
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::PurchaseCompletedText(), .OKButtonText = Texts::CloseText()}, LifeToken());
  // The offer stays open behind the message and closes once that has been answered.
  HideShopItemAcquisition();
}

void GalleryMainView::HideShopItemAcquisition() {
  if (_shopItemAcquisition) _shopItemAcquisition->Close();
}

void GalleryMainView::CreatePopup(ShopCanvasObject::ESHOP_POPUP_TYPE type) {
  ShopCanvasObject::CreatePopup(type);
}

void GalleryMainView::OpenElShop() {
  HideShopItemAcquisition();
  SharedScreen<ElShopParam>::Open();
}

}  // namespace Zorvan
