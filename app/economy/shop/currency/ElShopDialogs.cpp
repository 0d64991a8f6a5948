/*
 * Fills the four dialogs around buying a pack of currency: the question before it, the notice
 * after it, the information on spending, and the notice that a limit is exceeded. Each Initialize
 * sets the texts and connects the buttons. Only the first one returns a choice through CloseWith;
 * the others are just closed. None of them buys anything or talks to the server.
 */
#include "app/economy/shop/currency/ElShopDialogs.h"

#include "app/core/device/InAppBrowser.h"
#include "app/economy/EconomyTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ElShopConfirmDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::ElShopConfirmDialogTitleText);
  LocalizedText::Show(_dialogMsgText, Texts::ElShopConfirmDialogMsgText);
  LocalizedText::Show(_priceTitleText, Texts::PriceText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_decideButton->Label(), Texts::PurchaseText);
  _itemName->SetText(argument.ItemName);
  // The price comes as finished text, with its currency sign, and is shown as it is.
  _price->SetText(argument.Price);
  // An empty result has IsDecide false, which the caller reads as a refusal.
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); }, Se::Close);
  _decideButton->AddClickWithAnimation([this] { CloseWith({.IsDecide = true}); }, Se::Ok);
  PlaySe(Se::Popup);
}

void ElShopChangedDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::PurchaseCompleteText);
  LocalizedText::Show(_dialogMsgText, Texts::PurchaseElCompletedText);
  LocalizedText::Show(_decideButton->Label(), Texts::ConfirmationText);
  _itemName->SetText(argument.ItemName);
  _decideButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  PlaySe(Se::Popup);
}

void ElShopInformationDialog::Initialize() {
  LocalizedText::Show(_informationText, Texts::InformationText);
  LocalizedText::Show(_purchaseInformationText, Texts::PurchaseInformationText);
  LocalizedText::Show(_purchaseAgeText, Texts::PurchaseAgeText);
  LocalizedText::Show(_purchaseMonthlyLimitText, Texts::PurchaseMonthlyLimitText);
  LocalizedText::Show(_nextButton->Label(), Texts::ToTheNextText);
  LocalizedText::Show(_termOfServiceButton->Label(), Texts::TermsOfServiceButtonText);
  // Opens the terms in the browser inside the app and leaves this dialog open.
  _termOfServiceButton->AddClickWithAnimation(
      [] { InAppBrowser::Show(Texts::UrlTermsofservice()); }, Se::Ok);
  // Closes without setting a result, as reading on is the only way forward.
  _nextButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
}

void PurchaseLimitConfirmationDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_purchaseRestrictionsConfirmationText,
                      Texts::PurchaseRestrictionsConfirmationText);
  LocalizedText::Show(_purchaseRestrictionMessageText, Texts::PurchaseRestrictionMessageText);
  LocalizedText::Show(_remainingPurchaseAmountText, Texts::RemainingPurchaseAmountText);
  LocalizedText::Show(_okButton->Label(), Texts::ConfirmationText);
  // Here the sign is added, unlike the price above: the argument "3000" becomes "¥3000".
  _beforeLestLimit->SetText("¥" + argument.BeforeLestLimit);
  _okButton->AddClickWithAnimation([this] { Close(); }, Se::Ok);
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
