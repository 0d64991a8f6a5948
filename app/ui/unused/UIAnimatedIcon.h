#pragma once

#include "app/ui/unused/UIIcon.h"
#include "engine/ui/ClickAnimation.h"

namespace Zorvan {

// An icon that bounces when it is tapped.
class UIAnimatedIcon : public UIIcon {
 public:
  UIAnimatedIcon() { _hasFeedback = false; }

 protected:
  void OnCreate() override {
    OnClick.AddListener([this] { ClickAnimationAsync(Owner()).Forget(); });
  }
};

}  // namespace Zorvan
