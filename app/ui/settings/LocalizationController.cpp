/*
 * Fills the language dropdown and applies what the user picks. The dropdown has the order of
 * Languages, so its index is also the index there. A choice sets the app's language at once; then,
 * on the title scene, a flag is stored, and elsewhere the server is told.
 */
#include "app/ui/settings/LocalizationController.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/core/SceneTransitionManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/UiTexts.h"
#include "app/ui/settings/LocalizationPrefs.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/Restart.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Languages.h"

namespace Zorvan {

bool LocalizationController::IsTitleScene() {
  return App::Current().Scenes().IsLoaded(SceneTransitionManager::TITLE_SCENE);
}

bool LocalizationController::IsTitleSceneLocalizationSetting() {
  return Prefs::TitleSceneLocalizationSetting.Get();
}

void LocalizationController::SetIsTitleSceneLocalizationSetting(bool isSet) {
  Prefs::TitleSceneLocalizationSetting.Set(isSet);
}

void LocalizationController::OnFirstFrame() {
  _backButton->AddClickWithAnimation([this] { OnClickBackButton.Invoke(); }, Se::Back);
  _langSelecter->ClearOptions();
  std::vector<std::string> names;
  for (const KnownLanguage& language : Languages) names.push_back(language.Name);
  _langSelecter->AddOptions(names);
  // Both addresses lie in the same array, so their difference is the index: 2 for the third
  // language. Set without notice, so that opening the page isn't taken for a choice.
  _langSelecter->SetValueWithoutNotify(&LanguageOf(UserLanguage().Value()) - Languages);
  _langSelecter->OnValueChanged.AddListener([this](int) { ChangeLangAsync().Forget(); });
  LocalizedText::Show(_titleText, Texts::LanguageSettingText);
  LocalizedText::Show(_languageSelectText, Texts::LanguageSelectText);
}

Task<> LocalizationController::ChangeLangAsync() {
  // Comes before the request, so the choice holds on the device even if the server can't be
  // reached.
  UserLanguage().Set(Languages[_langSelecter->Value()].Code);
  if (IsTitleScene()) {
    SetIsTitleSceneLocalizationSetting(true);
    co_return;
  }
  // On a bad line an earlier choice may still be on its way, and would come last.
  co_await NetworkClientAccount::Current().RequestLanguageSetAsync(Restart(_telling));
}

}  // namespace Zorvan
