#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// The badges that their list has shown already.
inline constexpr IntList BadgePackageIsDisplayed{"BadgePackageIsDisplayedKey", {}, SavedLater};

}  // namespace Zorvan::Prefs
