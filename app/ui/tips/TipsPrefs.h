/*
 * Declares the stored integer "TutorialTips", which is 0 by default.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Integer TutorialTips{"TutorialTips", 0, SavedLater};

}  // namespace Zorvan::Prefs
