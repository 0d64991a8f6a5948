#include "app/ui/settings/SettingController.h"

#include "app/api/facade/ZorvanService.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/device/InAppBrowser.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UiTexts.h"
#include "app/ui/dialogs/SimpleTextDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/settings/AccountFlows.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

void SettingController::OnCreate() {
  AddMainRows();
  AddEnvironmentRows();
  _returnButton->AddClickWithAnimation([this] { ShowEnvironment(false); }, Se::Back);
  _titleText->Owner()->Add<LocalizedText>([this] {
    return _environmentRows->IsActiveSelf() ? Texts::EnvironmentSettingsText()
                                            : Texts::SettingButtonText();
  });
  ShowEnvironment(false);
}

void SettingController::AddMainRows() {
  using enum SettingPageKind;
  SceneObject* general = AddSection(_mainRows);
  MenuRow::Create(general, "environmentButton", "sliders", Texts::EnvironmentSettingsText)
      ->AddClickWithAnimation([this] { ShowEnvironment(true); }, Se::Ok);
  AddPageRow(general, "playingButton", "book", Texts::PlayingText, Playing);

  SceneObject* account = AddSection(_mainRows, Texts::AccountSettingText);
  AddFlowRow(account, "accountConnectButton", "link", Texts::AccountConnectText,
             AccountFlows::LinkAccountAsync)
      ->SetHint("external");
  AddPageRow(account, "purchaseHistoryButton", "receipt", Texts::PurchaseHistoryText,
             PurchaseHistory);
  if (playerData().User->CharacterData->IsLiver()) {
    AddPageRow(account, "incomeHistoryButton", "gift", Texts::IncomeHistoryTitleText,
               IncomeHistory);
  }

  SceneObject* help = AddSection(_mainRows, Texts::HelpButtonText);
  const auto addWebPage = [&](const char* name, const char* icon, Label label, Flow flow) {
    AddFlowRow(help, name, icon, label, std::move(flow))->SetHint("external");
  };
  addWebPage("faqButton", "question", Texts::FaqButtonText,
             [](CancelToken) { return ZorvanService::ShowFaqAsync(); });
  addWebPage("contactButton", "mail", Texts::ContactButtonText,
             [](CancelToken) { return ZorvanService::ShowContactAsync(); });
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
  using enum SettingPageKind;
  SceneObject* pages = AddSection(_environmentRows);
  AddPageRow(pages, "qualityButton", "gauge", Texts::QualitySettingText, Quality);
  AddPageRow(pages, "volumeButton", "speaker", Texts::VolumeSettingText, Volume);
  AddPageRow(pages, "langSettingButton", "globe", Texts::LanguageSettingText, Language);
  AddPageRow(pages, "inAppNotificationButton", "chat", Texts::InAppNotificationText,
             InAppNotification);
  AddPageRow(pages, "notificationButton", "bell", Texts::NotificationCacheText, Notification);

  const CharacterData& character = *playerData().User->CharacterData;
  const Box<MasterArea>& area = playerData().CurrentArea();
  const bool mayKick = area && area->Type == EnumAreaType::FORUM &&
                       (character.IsGM() || character.IsAreaModerator());
  if (!character.IsGM() && !mayKick) return;

  SceneObject* tools = AddSection(_environmentRows, Texts::ModeratorToolsText);
  if (character.IsGM()) {
    auto& isStealth = UserSettings::Current().IsStealthState;
    MenuRow* row = MenuRow::Create(tools, "transparencyButton", "eye-off")->SetHint("");
    auto* label = row->Label()->Owner()->Add<LocalizedText>([&isStealth] {
      return isStealth.Value() ? Texts::TransparencyOnText() : Texts::TransparencyOffText();
    });
    isStealth.SubscribeChanges(label, [label] { label->UpdateLanguage(); });
    row->AddClickWithAnimation([&isStealth] { isStealth.Set(!isStealth.Value()); }, Se::Ok);
    AddToolRow(tools, "transferButton", "send", Texts::TransferText, SettingTool::Transfer);
    AddToolRow(tools, "consoleButton", "shield", Texts::GmConsoleText, SettingTool::Console);
    const auto& displays = *MasterDataManager::Current().EventRoomDisplaySetting;
    if (area && displays.GetRecordsByGroup(area->AreaAssetGroupId).FirstOrNone()) {
      AddToolRow(tools, "displayButton", "image", Texts::DisplayListText, SettingTool::Display);
    }
  }
  if (mayKick) {
    AddToolRow(tools, "eventAreaKickButton", "logout", Texts::EventAreaKickText,
               SettingTool::EventAreaKick);
  }
}

SceneObject* SettingController::AddSection(SceneObject* parent, Label heading) {
  SceneObject* section = Template::Instantiate<Component>("Settings/Section", parent)->Owner();
  section->FindChild("heading")->SetActive(heading != nullptr);
  if (heading) LocalizedText::Show(section->GetInChildren<Text>(true), heading);
  return section->FindChild("rows");
}

void SettingController::AddPageRow(SceneObject* section, const char* name, const char* icon,
                                   Label label, SettingPageKind kind) {
  if (!SettingExtensions::Current().Pages.contains(kind)) return;
  MenuRow::Create(section, name, icon, label)
      ->AddClickWithAnimation([this, kind] { OnClickPage.Invoke(kind); }, Se::Ok);
}

MenuRow* SettingController::AddFlowRow(SceneObject* section, const char* name, const char* icon,
                                       Label label, Flow flow) {
  MenuRow* row = MenuRow::Create(section, name, icon, label);
  row->AddClickWithAnimation([this, flow = std::move(flow)] { OnClickFlow.Invoke(flow); }, Se::Ok);
  return row;
}

void SettingController::AddToolRow(SceneObject* section, const char* name, const char* icon,
                                   Label label, SettingTool tool) {
  if (!SettingExtensions::Current().Tools.contains(tool)) return;
  MenuRow::Create(section, name, icon, label)
      ->AddClickWithAnimation(
          [tool] {
            if (tool == SettingTool::Transfer) GlobalUIManager::Current().ForcePortrait();
            SettingExtensions::Current().Tools.at(tool)();
          },
          Se::Ok);
}

void SettingController::ShowEnvironment(bool isShown) {
  _mainRows->SetActive(!isShown);
  _titleIcon->SetActive(!isShown);
  _environmentRows->SetActive(isShown);
  _returnButton->SetActive(isShown);
  _titleText->Get<LocalizedText>()->UpdateLanguage();
  _scroll->SetContentPosition({});
}

bool SettingController::EnterBackKey() {
  if (!_returnButton->IsActive()) return false;
  _returnButton->Click();
  return true;
}

}  // namespace Zorvan
