#pragma once

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// Until the own room shows and takes taps; a new user closes its tips on the way.
inline void SettleAtHome(AppDriver& app) {
  app.Until(
      [&] {
        if (app.Find("lightButton") && app.CanPress("TutorialTips(Clone)/closeButton")) {
          app.Press("TutorialTips(Clone)/closeButton");
        }
        return app.CanPress("lightButton/button") && app.CanPress("GlobalSideMenuControls/button");
      },
      "the own room");
}

}  // namespace Zorvan
