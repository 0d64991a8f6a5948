#include "app/text/UserLanguage.h"

#include "app/masterdata/ChosenLanguage.h"
#include "app/masterdata/MasterDataPrefs.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

// No StoredValue: what the user reads stays when the preferences are deleted.
ObservableValue<SystemLanguage>& UserLanguage() {
  static AppStatic<std::unique_ptr<ObservableValue<SystemLanguage>>> languages{[] {
    auto language = std::make_unique<ObservableValue<SystemLanguage>>(ChosenLanguage().Code);
    language->SubscribeChanges(nullptr, [](SystemLanguage changed) {
      Prefs::UserLanguageSetting.Set(static_cast<std::int32_t>(changed));
    });
    return language;
  }};
  return **languages;
}

}  // namespace Zorvan
