#include "app/ui/settings/LocalizationController.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/core/PrefsX.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

constexpr const char* TITLE_SCENE_LOCALIZATION_SETTING_KEY = "TitleSceneLocalizationSetting";
// In the order of the selection.
constexpr SystemLanguage Languages[] = {SystemLanguage::Japanese, SystemLanguage::English};

}  // namespace

bool LocalizationController::IsTitleScene() {
  return App::Current().Scenes().IsLoaded(SceneTransitionManager::TITLE_SCENE);
}

bool LocalizationController::IsTitleSceneLocalizationSetting() {
  return PrefsX::GetBool(TITLE_SCENE_LOCALIZATION_SETTING_KEY);
}

void LocalizationController::SetIsTitleSceneLocalizationSetting(bool isSet) {
  PrefsX::SetBool(TITLE_SCENE_LOCALIZATION_SETTING_KEY, isSet);
}

void LocalizationController::OnFirstFrame() {
  _backButton->AddClickWithAnimation([this] { OnClickBackButton.Invoke(); }, Se::Back);
  _langSelecter->ClearOptions();
  _langSelecter->AddOptions(std::vector<std::string>{"日本語", "English"});
  _langSelecter->SetValueWithoutNotify(UserLanguage().Value() == SystemLanguage::Japanese ? 0 : 1);
  _langSelecter->OnValueChanged.AddListener([this](int) { ChangeLangAsync().Forget(); });
  LocalizedText::Show(_titleText, Texts::LanguageSettingText);
  LocalizedText::Show(_languageSelectText, Texts::LanguageSelectText);
}

Task<> LocalizationController::ChangeLangAsync() {
  UserLanguage().Set(Languages[_langSelecter->Value()]);
  if (IsTitleScene()) {
    SetIsTitleSceneLocalizationSetting(true);
    co_return;
  }
  co_await NetworkClientAccount::Current().RequestLanguageSetAsync();
}

}  // namespace Zorvan
