#pragma once

#include "engine/device/DeviceScreen.h"

namespace Zorvan {

// A device that does not know how it is held is neither.
constexpr bool IsPortrait(ScreenOrientation orientation) {
  return orientation == ScreenOrientation::Portrait ||
         orientation == ScreenOrientation::PortraitUpsideDown;
}
constexpr bool IsLandscape(ScreenOrientation orientation) {
  return orientation == ScreenOrientation::LandscapeLeft ||
         orientation == ScreenOrientation::LandscapeRight;
}

}  // namespace Zorvan
