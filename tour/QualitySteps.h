#pragma once

#include <vector>

#include "tour/MenuSteps.h"
#include "tour/Visitor.h"

namespace Zorvan {

// From the world to the quality page, where these controls are pressed, and back.
inline void ChooseQuality(Visitor& visitor, const std::vector<const char*>& controls) {
  const auto use = [&](const std::vector<const char*>& each) {
    for (const char* control : each) {
      visitor.Tap(control);
    }
  };
  use({MenuButton, "SideMenuSettingButton/button", "environmentButton", "qualityButton"});
  use(controls);
  use({"backButton", "returnButton", "frame/closeButton", "header/closeButton"});
}

}  // namespace Zorvan
