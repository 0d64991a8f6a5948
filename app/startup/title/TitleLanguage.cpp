/*
 * Settles once per device whose language wins, the account's or the app's, and reports the app's
 * language to the server. The first method returns true when the account's was consulted; on false
 * the caller follows with the second, which sends the app's own.
 */
#include "app/startup/title/TitleLanguage.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/user/UserRecords.h"
#include "app/text/EnumsExtensions.h"
#include "app/ui/settings/LocalizationController.h"
#include "app/user/UserSettings.h"

namespace Zorvan {

Task<bool> TitleLanguage::InitializeLanguageSettingsAsync(CancelToken token) {
  if (UserSettings::IsInitializedLanguageSetting()) co_return false;
  // A choice made on the title wins: the account isn't asked, and false makes the caller send the
  // choice.
  if (LocalizationController::IsTitleSceneLocalizationSetting()) {
    UserSettings::SetInitializedLanguageSetting();
    co_return false;
  }
  const UserGetLanguageResponse answer =
      co_await NetworkClientAccount::Current().RequestLanguageGetAsync(token);
  const SystemLanguage language = EnumsExtensions::ToSystemLanguage(answer.Language);
  // To the server, everybody who reads no Japanese reads English.
  UserSettings& settings = UserSettings::Current();
  // Compares just Japanese or not. An app in German with an account in English stays German, since
  // neither is Japanese.
  if (settings.IsJa() != (language == SystemLanguage::Japanese)) {
    settings.UserLanguageSetting.Set(language);
  }
  UserSettings::SetInitializedLanguageSetting();
  co_return true;
}

Task<> TitleLanguage::UpdateTitleLanguageAsync(CancelToken token) {
  NetworkClient& client = NetworkClient::Current();
  co_await client.ExecuteAsync([&] { return client.RequestLanguageSetAsync(token); });
  // Cleared after the request, so a failed one leaves the user's choice marked for the next login.
  LocalizationController::SetIsTitleSceneLocalizationSetting(false);
}

}  // namespace Zorvan
