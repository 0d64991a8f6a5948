#pragma once

#include "app/ui/MainServices.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "engine/assets/Element.h"
#include "engine/core/Subscription.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"

namespace Zorvan {

class Button;
class UISlideAnimation;

// A sheet that comes up from the bottom of the screen.
class SlidingPanel : public UIPanel, protected MainServices {
 protected:
  void OnCreate() override;
  Task<> SlideInAsync(CancelToken token);
  Task<> SlideOutAsync(CancelToken token, bool playsSound = true);
  // For a list of what the player can do upright, or seated: it closes when that changes.
  void HideWithPose();
  Task<> ButtonSelectHideInternalAsync(CancelToken token) override;

 private:
  ELEMENT(UISlideAnimation, _slideAnimation);
  ELEMENT(Button, _closeButton);
  Subscription _pose;
};

}  // namespace Zorvan
