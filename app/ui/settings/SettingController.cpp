/*
 * Builds the settings menu and switches between its two pages, the main rows and the environment
 * rows. The rows are made once, partly here and partly from what SettingExtensions lists for each
 * section. Some taps switch the page or flip a setting; others hand a page or a flow to the
 * listeners of OnClickPage and OnClickFlow, so the account flows are named here but not run. The
 * visible page changes in ShowEnvironment alone.
 */
#include "app/ui/settings/SettingController.h"

#include "app/api/facade/ZorvanService.h"
#include "app/core/device/InAppBrowser.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/SimpleTextDialog.h"
#include "app/ui/settings/AccountFlows.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/ui/TakesBack.h"

namespace Zorvan {

void SettingController::OnCreate() {
  AddMainRows();
  AddEnvironmentRows();
  _returnButton->AddClickWithAnimation([this] { ShowEnvironment(false); }, Se::Back);
  // The function is asked again at UpdateLanguage, so the title can follow both language and page.
  // IsActiveSelf reads the rows' own switch, which holds even while the whole menu is hidden.
  _titleText->Owner()->Add<LocalizedText>([this] {
    return _environmentRows->IsActiveSelf() ? Texts::EnvironmentSettingsText()
                                            : Texts::SettingButtonText();
  });
  // Last, because it updates the LocalizedText that was just added to the title.
  ShowEnvironment(false);
}

void SettingController::AddMainRows() {
  SceneObject* general = AddSection(_mainRows);
  MenuRow::Create(general, "environmentButton", "sliders", Texts::EnvironmentSettingsText)
      ->AddClickWithAnimation([this] { ShowEnvironment(true); }, Se::Ok);
  AddRows(general, SettingExtensions::Current().RowsOf(SettingSection::Top));

  SceneObject* account = AddSection(_mainRows, Texts::AccountSettingText);
  AddFlowRow(account, "accountConnectButton", "link", Texts::AccountConnectText,
             AccountFlows::LinkAccountAsync)
      ->SetHint("external");
  AddRows(account, SettingExtensions::Current().RowsOf(SettingSection::Account));

  SceneObject* help = AddSection(_mainRows, Texts::HelpButtonText);
  const auto addWebPage = [&](const char* name, const char* icon, Label label, Flow flow) {
    AddFlowRow(help, name, icon, label, std::move(flow))->SetHint("external");
  };
  addWebPage("faqButton", "question", Texts::FaqButtonText,
             [](CancelToken) { return ZorvanService::ShowFaqAsync(); });
  addWebPage("contactButton", "mail", Texts::ContactButtonText,
             [](CancelToken) { return ZorvanService::ShowContactAsync(); });
  // The address is read at the tap, so it fits the language chosen by then.
  addWebPage("termsOfServiceButton", "document", Texts::TermsOfServiceButtonText,
             [](CancelToken) { return InAppBrowser::ShowAsync(Texts::UrlTermsofservice()); });
  addWebPage("privacyButton", "shield", Texts::PrivacyButtonText,
             [](CancelToken) { return InAppBrowser::ShowAsync(Texts::UrlPrivacyPolicy()); });
  AddFlowRow(help, "licenseButton", "info", Texts::LicenseText, [](CancelToken) {
    return SimpleTextDialog::Open(Texts::LicenseText(), Texts::LicenseBodyText());
  });

  SceneObject* leave = AddSection(_mainRows);
  AddFlowRow(leave, "returnToTitleButton", "home", Texts::ReturnToTitleText,
             AccountFlows::ReturnToTitleAsync)
      ->SetHint("");
  AddFlowRow(leave, "logoutButton", "logout", Texts::LogoutText, AccountFlows::LogoutAsync)
      ->SetHint("");
  AddFlowRow(leave, "accountDeleteButton", "trash", Texts::AccountDeleteText,
             AccountFlows::DeleteAccountAsync)
      ->SetHint("")
      ->SetDangerous();
}

void SettingController::AddEnvironmentRows() {
  AddRows(AddSection(_environmentRows),
          SettingExtensions::Current().RowsOf(SettingSection::General));

  const auto tools = SettingExtensions::Current().RowsOf(SettingSection::Tools);
  const bool isGM = SignedIn::Character().IsGM();
  // A GM without tools gets the stealth row alone, and somebody else with tools gets the tools
  // alone. With neither, no empty section with a heading is left behind.
  if (!isGM && tools.empty()) return;
  SceneObject* section = AddSection(_environmentRows, Texts::ModeratorToolsText);
  if (isGM) AddStealthRow(section);
  AddRows(section, tools);
}

SceneObject* SettingController::AddSection(SceneObject* parent, Label heading) {
  SceneObject* section = Template::Instantiate<Component>("Settings/Section", parent)->Owner();
  section->FindChild("heading")->SetActive(heading != nullptr);
  if (heading) LocalizedText::Show(section->GetInChildren<Text>(true), heading);
  // Callers get the inner list and not the section, so that their rows stand under the heading.
  return section->FindChild("rows");
}

void SettingController::AddRows(SceneObject* section,
                                const std::vector<SettingExtensions::RowToAdd>& rows) {
  for (const auto& row : rows) {
    // The handler keeps a copy of the row, since the list may be gone by the time of the tap.
    // `Open` goes before `Page`.
    MenuRow::Create(section, row.Name, row.Icon, row.Caption)
        ->AddClickWithAnimation(
            [this, row] { row.Open ? row.Open() : OnClickPage.Invoke(row.Page); }, Se::Ok);
  }
}

MenuRow* SettingController::AddFlowRow(SceneObject* section, const char* name, const char* icon,
                                       Label label, Flow flow) {
  MenuRow* row = MenuRow::Create(section, name, icon, label);
  // Nothing runs yet: at the tap the listener receives the flow, and it is the listener who calls
  // it with a cancel token.
  row->AddClickWithAnimation([this, flow = std::move(flow)] { OnClickFlow.Invoke(flow); }, Se::Ok);
  return row;
}

void SettingController::AddStealthRow(SceneObject* section) {
  // The handlers below keep this reference, so the setting must live longer than the row.
  auto& isStealth = UserSettings::Current().IsStealthState;
  MenuRow* row = MenuRow::Create(section, "transparencyButton", "eye-off")->SetHint("");
  auto* label = row->Label()->Owner()->Add<LocalizedText>([&isStealth] {
    return isStealth.Value() ? Texts::TransparencyOnText() : Texts::TransparencyOffText();
  });
  // The tap only flips the setting and the label follows the change, so it is also right when
  // something else flips it.
  isStealth.SubscribeChanges(label, [label] { label->UpdateLanguage(); });
  row->Owner()->Add<TakesBack>();
  row->AddClickWithAnimation([&isStealth] { isStealth.Set(!isStealth.Value()); }, Se::Ok);
}

void SettingController::ShowEnvironment(bool isShown) {
  _mainRows->SetActive(!isShown);
  _titleIcon->SetActive(!isShown);
  _environmentRows->SetActive(isShown);
  _returnButton->SetActive(isShown);
  // Must follow the switch above, since the title's text depends on whether the environment rows
  // are active.
  _titleText->Get<LocalizedText>()->UpdateLanguage();
  _scroll->SetContentPosition({});
}

bool SettingController::EnterBackKey() {
  // The return button is active on the environment page only; on the main page the key is left to
  // the caller. The click takes the same way back as a tap, sound included.
  if (!_returnButton->IsActive()) return false;
  _returnButton->Click();
  return true;
}

}  // namespace Zorvan
