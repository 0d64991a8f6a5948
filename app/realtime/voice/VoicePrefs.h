/*
 * Defines the integer preference for the live microphone, with default 0.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Integer HasLiveMicBeenOpened{"has_been_opened", 0, SavedLater};

}  // namespace Zorvan::Prefs
