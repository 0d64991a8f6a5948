#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// A system language code. While it is missing the device's language counts.
inline constexpr Integer UserLanguageSetting{"UserLanguageSettingKey", 22};
// Followed by the id of the tip.
inline constexpr const char* RangeTipReadPrefix = "RangeTipRead_ID_";

}  // namespace Zorvan::Prefs
