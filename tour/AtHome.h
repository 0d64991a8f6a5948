#pragma once

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// Whatever greets one at home, one after the other: tips, login bonuses, an invitation.
inline constexpr const char* GreetingButtons[] = {
    "TutorialTips(Clone)/closeButton", "getItemDialog/okButton",
    "LoginBonusDialog(Clone)/closeButton", "CampaignPromotionDialog(Clone)/cancelButton",
    "LandingEventDialog(Clone)/backButton", "LandingEventDialog(Clone)/rightArrow"};

// Until the own room shows and takes taps; somebody who is greeted there sees to that on the way.
inline void SettleAtHome(AppDriver& app) {
  constexpr int QuietFrames = 12;
  int quiet = 0;
  app.Until(
      [&] {
        for (const char* button : GreetingButtons) {
          if (app.CanPress(button)) app.Press(button);
        }
        const bool isReady =
            app.CanPress("lightButton/button") && app.CanPress("GlobalSideMenuControls/button");
        quiet = isReady ? quiet + 1 : 0;
        return quiet >= QuietFrames;
      },
      "the own room");
}

}  // namespace Zorvan
