/*
 * Wires the menu's buttons once in OnCreate; after that Display shows or hides the whole and
 * ShowLanguagePage switches between its two pages. Add gives a button its label and action, and
 * AddPage builds on it for those that open a web page. The back key is led to whichever button or
 * page is in front, so it acts as a tap there would. News and cache clearing run as tasks that
 * nobody waits for.
 */
#include "app/startup/menu/MenuPopupWindow.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/facade/ZorvanService.h"
#include "app/api/ops/system/SystemInformation.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/device/InAppBrowser.h"
#include "app/social/news/NewsDialogController.h"
#include "app/startup/StartupTexts.h"
#include "app/startup/title/TitleMusic.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/ClearCacheDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/SimpleTextDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void MenuPopupWindow::OnCreate() {
  LocalizedText::Show(_menuTitleText, Texts::MenuTitleText);
  LocalizedText::Show(_helpButtonText, Texts::HelpButtonText);
  Add(_newsButton, Texts::NewsText, [this] { OpenNewsAsync().Forget(); });
  Add(_clearCacheButton, Texts::ClearCacheText, [this] { CacheClearAsync().Forget(); });
  Add(_languageSettingButton, Texts::LanguageSettingText, [this] { ShowLanguagePage(true); });
  // Add passes no sound of its own, so these three get theirs here.
  for (Button* button :
       {_newsButton.Get(), _clearCacheButton.Get(), _languageSettingButton.Get()}) {
    button->AddClickSeEvent(Se::Ok);
  }
  Add(_faqButton, Texts::FaqButtonText, [] { ZorvanService::ShowFaqAsync().Forget(); });
  Add(_contactButton, Texts::ContactButtonText, [] { ZorvanService::ShowContactAsync().Forget(); });
  AddPage(_termsOfServiceButton, Texts::TermsOfServiceButtonText, Texts::UrlTermsofservice);
  AddPage(_privacyButton, Texts::PrivacyButtonText, Texts::UrlPrivacyPolicy);
  AddPage(_legalButton, Texts::LegalButtonText, Texts::UrlSpecifiedCommercialTransactionsLaw);
  AddPage(_agreementLinkButton, Texts::AgreementLinkButtonText, Texts::UrlAgreement);
  AddPage(_paymentServiceLinkButton, Texts::PaymentServiceLinkButtonText, Texts::UrlPaymentService);
  Add(_licenseButton, Texts::LicenseText, [] {
    SimpleTextDialog::Open(Texts::LicenseText(), Texts::LicenseBodyText()).Forget();
  });
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Back);
  // Only the sound is added here; a menu without levels has no such button.
  if (_returnButton) _returnButton->AddClickSeEvent(Se::Back);
  _localizationController->OnClickBackButton.AddListener([this] { ShowLanguagePage(false); });
}

void MenuPopupWindow::Add(Button* button, LocalizedText::CatalogueText label,
                          std::function<void()> action) {
  LocalizedText::Show(button->Label(), label);
  button->AddClickWithAnimation(action);
}

void MenuPopupWindow::AddPage(Button* button, LocalizedText::CatalogueText label,
                              LocalizedText::CatalogueText url) {
  // The address is looked up at the tap and not when the menu is built, so it can follow a change
  // of language in between.
  Add(button, label, [url] { InAppBrowser::Show(url({})); });
}

void MenuPopupWindow::Display(bool isVisible) {
  SetActive(isVisible);
  if (!isVisible) return;
  // Each opening starts with the menu, even if the language page was open at the last closing.
  ShowLanguagePage(false);
  MainSystem::Instance()->AddBackKeyCover(this, &MenuPopupWindow::OnEnterCloseButton);
}

// Unlike Display(false) alone, this also tells the listeners of OnClose.
void MenuPopupWindow::Close() {
  Display(false);
  OnClose.Invoke();
}

// Exactly one of the two is active after this; OnEnterCloseButton relies on it to tell which page
// is open.
void MenuPopupWindow::ShowLanguagePage(bool isShown) {
  _contentRect->SetActive(!isShown);
  _localizationController->SetActive(isShown);
}

void MenuPopupWindow::OnEnterCloseButton() {
  // The return button goes first, so the back key leaves a level before it closes the menu.
  // Clicking the buttons, rather than calling Close, runs all that is attached to them.
  if (_returnButton && _returnButton->IsActive()) {
    _returnButton->Click();
  } else if (_contentRect->IsActive()) {
    _closeButton->Click();
  } else {
    _localizationController->EnterBackKey();
  }
}

Task<> MenuPopupWindow::OpenNewsAsync() {
  const auto news = co_await NetworkClientSystem::Current().RequestSystemInformationList(
      0, NewsDialogController::MostNews, LifeToken());
  NewsDialogController::Open(false, news);
}

Task<> MenuPopupWindow::CacheClearAsync() {
  const auto answer = co_await ClearCacheDialog::OpenAsync();
  // The cache is cleared only after an OK. If the user declines or the clearing returns false, it
  // ends here, without the message of completion.
  if (!answer.SelectOK || !co_await assets().ClearAllCache()) co_return;
  TitleMusic::Play();
  OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK,
                             .Title = Texts::ClearCacheText(),
                             .Message = Texts::ClearCacheCompletionText(),
                             .OKButtonText = Texts::CloseText()},
                            {.DialogType = EDialogType::Leave})
      .Forget();
}

}  // namespace Zorvan
