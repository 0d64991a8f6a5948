/*
 * Decides on the language afresh at each call, so a newly saved setting counts from the next call
 * on.
 */
#include "app/masterdata/ChosenLanguage.h"

#include "app/masterdata/MasterDataPrefs.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

const KnownLanguage& ChosenLanguage() {
  if (Prefs::UserLanguageSetting.Exists()) {
    return LanguageOf(static_cast<SystemLanguage>(Prefs::UserLanguageSetting.Get()));
  }
  return LanguageOf(Platform::Current().Device().Info.Language);
}

}  // namespace Zorvan
