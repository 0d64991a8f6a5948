#include "app/masterdata/Localized.h"

#include "app/core/Prefs.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

const String& Localized(const String& japanese, const String& english) {
  return english.IsEmpty() || IsJapaneseChosen() ? japanese : english;
}

bool IsJapaneseChosen() {
  const auto japanese = static_cast<std::int32_t>(SystemLanguage::Japanese);
  if (Prefs::UserLanguageSetting.Exists()) return Prefs::UserLanguageSetting.Get() == japanese;
  return Platform::Current().Device().Info.Language == SystemLanguage::Japanese;
}

}  // namespace Zorvan
