/*
 * Stores whether a language chosen on the title scene is still to be sent to the server.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

inline constexpr Flag TitleSceneLocalizationSetting{"TitleSceneLocalizationSetting", false,
                                                    SavedLater};

}  // namespace Zorvan::Prefs
