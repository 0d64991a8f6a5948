/*
 * Declares two preferences of the album, a flag that starts as false and a text that starts empty,
 * both SavedLater.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Flag FirstTimeAlbumProcess{"FirstTimeAlbumProcessKey", false, SavedLater};
inline constexpr Text FirstTimeAlbumProcessLastSavePath{"FirstTimeAlbumProcessLastSavePathKey", "",
                                                        SavedLater};

}  // namespace Zorvan::Prefs
