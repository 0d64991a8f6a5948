#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// Followed by the id of the character.
inline constexpr const char* HalloweenEquipItemPrefix = "HalloweenEquipItemId";

}  // namespace Zorvan::Prefs
