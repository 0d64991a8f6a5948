#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>

#include "engine/drive/AppDriver.h"
#include "tour/MenuSteps.h"

namespace Zorvan {

// Whatever greets one at home, one after the other: tips, login bonuses, an invitation.
inline constexpr const char* GreetingButtons[] = {
    "TutorialTips(Clone)/rightButton", "TutorialTips(Clone)/closeButton", "getItemDialog/okButton",
    "LoginBonusDialog(Clone)/closeButton", "CampaignPromotionDialog(Clone)/cancelButton",
    "LandingEventDialog(Clone)/backButton", "LandingEventDialog(Clone)/rightArrow"};

// To the last page, and away.
inline void CloseTips(AppDriver& app) {
  app.Until(
      [&] {
        if (app.CanPress("TutorialTips(Clone)/rightButton"))
          app.Press("TutorialTips(Clone)/rightButton");
        return app.CanPress("TutorialTips(Clone)/closeButton");
      },
      "the tips' last page");
  app.Press("TutorialTips(Clone)/closeButton");
}

// Until these controls take taps; somebody who is greeted sees to that on the way.
inline void Settle(AppDriver& app, std::initializer_list<const char*> controls,
                   const std::string& place) {
  constexpr int QuietFrames = 12;
  int quiet = 0;
  app.Until(
      [&] {
        for (const char* button : GreetingButtons) {
          if (app.CanPress(button)) app.Press(button);
        }
        const bool isReady =
            std::ranges::all_of(controls, [&](const char* one) { return app.CanPress(one); });
        quiet = isReady ? quiet + 1 : 0;
        return quiet >= QuietFrames;
      },
      place);
}
// Until the own room shows and takes taps.
inline void SettleAtHome(AppDriver& app) {
  Settle(app, {"lightButton/button", MenuButton}, "the own room");
}

}  // namespace Zorvan
