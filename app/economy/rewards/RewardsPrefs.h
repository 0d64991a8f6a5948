#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// What the list has shown already.
inline constexpr IntList LotteryIsDisplayed{"LotteryIsDisplayed", {}, SavedLater};

}  // namespace Zorvan::Prefs
