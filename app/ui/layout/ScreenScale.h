/*
 * Tells tablets by height over width: 2048 by 1536 gives 1.33 and counts, 2436 by 1125 gives 2.17
 * and doesn't; Factor() enlarges or shrinks accordingly.
 */
#pragma once

#include "app/core/Constants.h"
#include "engine/window/Screen.h"

namespace Zorvan::ScreenScale {

// Nearly square screens, upright or sideways.
inline bool IsTablet() {
  const Screen& screen = Screen::Current();
  const float ratio = static_cast<float>(screen.Height()) / static_cast<float>(screen.Width());
  return (ratio >= 1.3f && ratio <= 1.6f) || (ratio >= 0.625f && ratio <= 1 / 1.3f);
}

inline float Factor() { return IsTablet() ? Constants::TABLET_SCALE : 1; }

}  // namespace Zorvan::ScreenScale
