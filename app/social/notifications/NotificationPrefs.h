#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// What the user lets the app tell of, beside streams, which are a kind of in-app notification.
inline constexpr Flag NewsNotification{"AllNotification.News", true};
inline constexpr Flag PresentNotification{"AllNotification.Presents", true};

}  // namespace Zorvan::Prefs
