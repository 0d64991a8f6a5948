/*
 * Keeps the item box's look and order as words that ItemBoxChoices compares.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Text ItemBoxItemType{"ItemBoxItemType", "List", SavedLater};
inline constexpr Text ItemBoxSortType{"ItemBoxSortType", "Descending", SavedLater};

}  // namespace Zorvan::Prefs
