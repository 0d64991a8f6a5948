#include "app/startup/title/TitleLanguage.h"

#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/text/EnumsExtensions.h"
#include "app/ui/settings/LocalizationController.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

Task<> TitleLanguage::InitializeLanguageSettingsAsync(CancelToken token) {
  if (UserSettings::IsInitializedLanguageSetting()) co_return;
  const UserGetLanguageResponse answer =
      co_await NetworkClientAccount::Current().RequestLanguageGetAsync(token);
  UserSettings::Current().UserLanguageSetting.Set(
      EnumsExtensions::ToSystemLanguage(answer.Language));
  UserSettings::SetInitializedLanguageSetting();
}

Task<> TitleLanguage::UpdateTitleLanguageAsync(CancelToken token) {
  if (!LocalizationController::IsTitleSceneLocalizationSetting()) co_return;
  co_await NetworkClientAccount::Current().RequestLanguageSetAsync(token);
  LocalizationController::SetIsTitleSceneLocalizationSetting(false);
}

}  // namespace Zorvan
