/*
 * Declares the stored list of integers that AddEmoteFeature deletes when the user is forgotten.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr IntList RecentUsedEmoteId{"RECENT_USED_EMOTE_ID"};

}  // namespace Zorvan::Prefs
